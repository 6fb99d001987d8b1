#pragma once

#include <memory>

#include "game/Framework/boot/Visitor.h"

namespace tallivar {

// What stands behind `Visitor`, as `The<InstalledServices>()`. Only a start-up writes here: the game's, or that of a test which wants
// services of its own.
struct InstalledServices {
    bool isReady = false;

    // The framework's own
    std::shared_ptr<GameCenter> gameCenter;
    std::shared_ptr<BaseLoaderEngine> loader;
    std::shared_ptr<LogicManager> logic;
    std::shared_ptr<ViewManager> view;
    std::shared_ptr<WindowManager> window;
    std::shared_ptr<AdaptionModule> adaption;
    std::shared_ptr<BaseLevelManager> level;
    std::shared_ptr<CameraFade> cameraFade;

    // Kept alive by their own folders
    TallivarGameConfigSetting* tallivarSetting = nullptr;
    EnhanceTemplateManager* enhanceTemplateManager = nullptr;
    IAPPayDataSetting* iapPayDataSetting = nullptr;
    LeadIntroduceConfigSetting* leadIntroduceSetting = nullptr;
    AudioSystem* audio = nullptr;
    SaveDataManager* saveData = nullptr;
    SaveSlotManager* saveSlot = nullptr;
    UserData* userData = nullptr;
};

}  // namespace tallivar
