#pragma once

#include <memory>

#include "game/Framework/boot/Visitor.h"

namespace tallivar {

// The services behind `Visitor`: `The<InstalledServices>()`. Only start-up code writes to it: the game's, or that of a test with its own
// services.
struct InstalledServices {
    bool isReady = false;

    // Services that are owned by the framework
    std::shared_ptr<GameCenter> gameCenter;
    std::shared_ptr<BaseLoaderEngine> loader;
    std::shared_ptr<LogicManager> logic;
    std::shared_ptr<ViewManager> view;
    std::shared_ptr<WindowManager> window;
    std::shared_ptr<AdaptionModule> adaption;
    std::shared_ptr<BaseLevelManager> level;
    std::shared_ptr<CameraFade> cameraFade;

    // Services that are owned by the folders that define them.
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
