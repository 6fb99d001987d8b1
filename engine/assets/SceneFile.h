#pragma once

#include <string>
#include <vector>

#include "engine/assets/templates/ObjectPlan.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// A scene's file, templates/scenes/NAME.json. It stores only descriptions of the objects, so the scene's assets are unloaded with its
// objects.
class SceneFile : public Asset {
public:
    // The files of all assets that the scene's objects name, so that they can be loaded over several frames. Assets that those need are
    // loaded with them.
    std::vector<const AssetFile*> NamedFiles() const;
    // Creates the root objects. Assets that aren't loaded yet are loaded at once.
    std::vector<DetachedTree> MakeObjects() const;

    void Read(const AssetFile& file, std::string bytes) override;

private:
    std::string file_;
    std::vector<ObjectPlan> plans_;
};

}  // namespace tallivar
