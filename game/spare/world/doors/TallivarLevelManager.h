#pragma once

#include <memory>
#include <string>

#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/loading/BaseLoaderEngine.h"
#include "game/spare/world/doors/LevelInitter.h"

namespace tallivar {

// A level manager for levels that are connected by doors. The next level loads beside the current one, which is removed when both have
// faded. The parameter of a load is its LoadType. The game itself uses DefaultLevelManager.
class TallivarLevelManager final : public BaseLevelManager {
public:
    LevelInitter* CurrentLevel() const { return currentLevel_.Get(); }

private:
    void OnLoadHandle(const std::string& sceneName, const std::any& levelParam) override;
    void OnBackToMenu() override;

    void OnLoadComplete();
    void OnLoadFail(const std::string& reason);
    void CheckToFadeChange();
    void LevelFadeOver();
    void LiftDarkness() const;

    Ref<LevelInitter> previousLevel_, currentLevel_, nextLevel_;
    LoadType currentLoadType_ = LoadType::Dark;
    std::shared_ptr<BaseLoader> loader_;
};

}  // namespace tallivar
