#pragma once

#include "game/Framework/loading/LoaderEngine.h"

namespace tallivar {

class FXBase;
class SkillEntityBase;

// The game's loader engine, returned by `Visitor::Loader()`. It loads screens and scenes for the framework, and effects and skill entities
// for fights.
class TallivarLoaderEngine : public BaseLoaderEngine {
public:
    std::shared_ptr<GameObjectLoader> LoadUI(const std::string& path) override;
    std::shared_ptr<BaseLoader> LoadScene(const std::string& sceneName, SceneMode loadMode = SceneMode::Single) override;

    // Create an effect or a skill entity at once, from a pool or new. Both return null for an empty id, and if the object can't be created
    FXBase* LoadFX(const std::string& id, const Object* owner = nullptr);
    SkillEntityBase* LoadSkillEntity(const std::string& id, const Object* owner);
};

}  // namespace tallivar
