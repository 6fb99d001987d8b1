#pragma once

#include "game/Framework/loading/LoaderEngine.h"

namespace tallivar {

class FXBase;
class SkillEntityBase;

// The game's loader engine, `Visitor::Loader()`: screens and scenes for the framework, effects and skill entities for the fight.
class TallivarLoaderEngine : public BaseLoaderEngine {
public:
    std::shared_ptr<GameObjectLoader> LoadUI(const std::string& path) override;
    std::shared_ptr<BaseLoader> LoadScene(const std::string& sceneName, SceneMode loadMode = SceneMode::Single) override;

    // These two exist when the call returns, from a pool or new. None for an empty id, and for one that can't be made
    FXBase* LoadFX(const std::string& id, const Object* owner = nullptr);
    SkillEntityBase* LoadSkillEntity(const std::string& id, const Object* owner);
};

}  // namespace tallivar
