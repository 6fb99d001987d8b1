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

// Gives access to all services that the game shares. Also include the header of the service that you use.
class Visitor {
public:
    // Returns true as soon as start-up has begun, even before any service exists. Code that plays sounds must also check that `Audio()`
    // isn't null.
    static bool IsReady();

    // Services that are always available
    static class EventCenter* EventCenter();
    static const KeshSetting* Settings();  // has default values if the settings file is missing
    static SaveDataManager* SaveData();
    static SaveSlotManager* SaveSlot();
    static class UserData* UserData();
    static LocalizationManager* Localization();
    static RichTagManager* RichTag();
    static KeshNavigationControl* Navigation();
    static SocialManager* Social();
    static AccountModules* Account();
    static DriverManager* Driver();  // `Driver` and `MainThread` may be null after quitting has begun
    static MainThreadQueue* MainThread();

    // Null until start-up has created them, in this order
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
    static AudioSystem* Audio();  // available from the first frame

    // Replace the default service with another one, for instance in a test. Null restores the default. The caller must keep the replacement
    // alive.
    static void SetSaveData(SaveDataManager* saveData);
    static void SetSaveSlot(SaveSlotManager* saveSlot);
    static void SetUserData(class UserData* userData);
};

}  // namespace tallivar
