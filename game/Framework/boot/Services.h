#pragma once

// What the start-up and `Visitor` ask of the other folders. Each function is defined exactly once: in the folder that owns it or, until
// that exists, in NotYet.cpp. What is answered as a plain pointer is kept alive by its folder for as long as the engine runs.

#include <memory>
#include <string>

#include "engine/core/time/Task.h"
#include "game/Framework/boot/Visitor.h"

namespace tallivar {

class KeshView;

// Settings, loaded inside the call
TallivarGameConfigSetting* LoadTallivarSetting();
EnhanceTemplateManager* LoadEnhanceTemplateManager();
IAPPayDataSetting* LoadIapPayDataSetting();
LeadIntroduceConfigSetting* LoadLeadIntroduceSetting();

// The player's state. The three facades are made at first use and are the same ever after
SaveDataManager* UsualSaveData();
SaveSlotManager* UsualSaveSlot();
UserData* UsualUserData();
void InitializeLocalSettings();
void ApplyStoredDisplayMode();
int UserLanguageId();  // -1 if the player never chose one
void EnterSinglePlayerGame();

// Sound
AudioSystem* MakeAudio();

// Words. The languages begin with this one, no second one, and English as the default
void InitLanguages(int primaryLanguageId);
LocalizationManager* LocalizationService();
RichTagManager* RichTagService();

// The interface
Task<> LoadUILoadManager();
Task<> WarmUpUITemplate(std::string id);
KeshNavigationControl* NavigationService();

// Places and the menu
std::shared_ptr<BaseLoaderEngine> MakeLoaderEngine();
std::shared_ptr<BaseLevelManager> MakeLevelManager();
std::shared_ptr<KeshView> MenuView();

// Platform and account. The game is entered only if the platform reports success
Task<bool> InitializePlatform();
void StartPlayTimeCompliance();
SocialManager* SocialService();
AccountModules* AccountService();

}  // namespace tallivar
