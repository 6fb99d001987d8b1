#pragma once

#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// What Scenes::Load reads: templates/scenes/NAME.json. It keeps the text alone, so a scene's assets go when its objects do.
class SceneFile : public Asset {
public:
    // The root objects, with all the assets they name.
    std::vector<DetachedTree> MakeObjects() const;

    void Read(const AssetFile& file, std::string bytes) override;

private:
    std::string file_;
    std::vector<Json> objects_;
};

}  // namespace tallivar
