#pragma once

namespace tallivar {

class AdaptionModule;
class AudioSystem;
class BaseLevelManager;
class BaseLoaderEngine;
class CameraFade;
class DriverManager;
class EnhanceTemplateManager;
class EventCenter;
class GameCenter;
class IAPPayDataSetting;
class KeshNavigationControl;
class KeshSetting;
class LeadIntroduceConfigSetting;
class LocalizationManager;
class LogicManager;
class MainThreadQueue;
class RichTagManager;
class SaveDataManager;
class SaveSlotManager;
class SocialManager;
class TallivarGameConfigSetting;
class UserData;
class ViewManager;
class WindowManager;
struct AccountModules;

// The way to every service that the whole game shares. Include the header of the one you use.
class Visitor {
public:
    // True from the moment the start-up begins, which is before any service exists. Sound code tests `Audio()` as well.
    static bool IsReady();

    // There whenever asked
    static class EventCenter* EventCenter();
    static const KeshSetting* Settings();  // the defaults, if their file is missing
    static SaveDataManager* SaveData();
    static SaveSlotManager* SaveSlot();
    static class UserData* UserData();
    static LocalizationManager* Localization();
    static RichTagManager* RichTag();
    static KeshNavigationControl* Navigation();
    static SocialManager* Social();
    static AccountModules* Account();
    static DriverManager* Driver();  // these two may be none once quitting has begun
    static MainThreadQueue* MainThread();

    // None until the start-up has made them, in this order
    static class GameCenter* GameCenter();
    static BaseLoaderEngine* Loader();
    static LogicManager* Logic();
    static ViewManager* View();
    static WindowManager* Window();
    static AdaptionModule* Adaption();
    static BaseLevelManager* Level();
    static class CameraFade* CameraFade();
    static TallivarGameConfigSetting* TallivarSetting();
    static EnhanceTemplateManager* EnhanceTemplates();
    static IAPPayDataSetting* IapPayDataSetting();
    static LeadIntroduceConfigSetting* LeadIntroduceSetting();
    static AudioSystem* Audio();  // with the first frame

    // Puts another in the place of the usual one, until none is set. The caller keeps it alive.
    static void SetSaveData(SaveDataManager* saveData);
    static void SetSaveSlot(SaveSlotManager* saveSlot);
    static void SetUserData(class UserData* userData);
};

}  // namespace tallivar
