#pragma once

#include <string>
#include <vector>

#include "engine/assets/templates/ObjectPlan.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// What Scenes::Load reads: templates/scenes/NAME.json. It keeps the plans alone, so a scene's assets go when its objects do.
class SceneFile : public Asset {
public:
    // What its objects need, for loading it over several frames. An asset brings along those that it names in turn.
    std::vector<const AssetFile*> NamedFiles() const;
    // The root objects. What they name and isn't loaded yet is loaded inside the call.
    std::vector<DetachedTree> MakeObjects() const;

    void Read(const AssetFile& file, std::string bytes) override;

private:
    std::string file_;
    std::vector<ObjectPlan> plans_;
};

}  // namespace tallivar
