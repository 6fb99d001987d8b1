/*
 * Answers the game's questions for its services from one shared `InstalledServices`. Some getters
 * go straight to a singleton, some prefer an installed replacement, and the others return just
 * what the start-up has stored. Those last ones depend on the order in `FrameWork`: asked too
 * early, they have no service to give.
 */
#include "game/Framework/boot/Visitor.h"

#include "engine/core/The.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/Framework/boot/KeshSetting.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/ticks/DriverManager.h"
#include "game/Framework/ticks/MainThreadQueue.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/platform/SocialManager.h"
#include "game/state/settings/SaveDataManager.h"
#include "game/state/settings/UserData.h"
#include "game/state/settings/stores/SaveSlotManager.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/RichTagManager.h"
#include "game/ui/focus/KeshNavigation.h"

namespace tallivar {
namespace {

InstalledServices& Installed() { return The<InstalledServices>(); }

}  // namespace

// True from the moment the first framework is created, which is before the services are filled in.
bool Visitor::IsReady() { return Installed().isReady; }

const KeshSetting* Visitor::Settings() { return KeshSetting::instance(); }

// The type is written with its namespace because inside this class the plain name means the getter
// itself. The same goes for `UserData`.
EventCenter* Visitor::EventCenter() { return &The<tallivar::EventCenter>(); }
// An installed object takes precedence over the shared default. This holds for the save slots and
// user data below too, so callers shouldn't keep the pointer across a call of the matching setter.
SaveDataManager* Visitor::SaveData() { return Installed().saveData ? Installed().saveData : &The<SaveDataManager>(); }
SaveSlotManager* Visitor::SaveSlot() { return Installed().saveSlot ? Installed().saveSlot : &The<SaveSlotManager>(); }
UserData* Visitor::UserData() { return Installed().userData ? Installed().userData : &The<tallivar::UserData>(); }
LocalizationManager* Visitor::Localization() { return LocalizationManager::Instance(); }
RichTagManager* Visitor::RichTag() { return RichTagManager::Instance(); }
KeshNavigationControl* Visitor::Navigation() { return KeshNavigationControl::Instance(); }
SocialManager* Visitor::Social() { return SocialManager::Instance(); }
AccountModules* Visitor::Account() { return &The<AccountModules>(); }
DriverManager* Visitor::Driver() { return DriverManager::instance(); }
MainThreadQueue* Visitor::MainThread() { return MainThreadQueue::instance(); }

// From here to the camera fade, the pointers are borrowed: `InstalledServices` shares in the
// ownership, and the result is null until `FrameWork::MakeServices` has stored the service.
GameCenter* Visitor::GameCenter() { return Installed().gameCenter.get(); }
BaseLoaderEngine* Visitor::Loader() { return Installed().loader.get(); }
LogicManager* Visitor::Logic() { return Installed().logic.get(); }
ViewManager* Visitor::View() { return Installed().view.get(); }
WindowManager* Visitor::Window() { return Installed().window.get(); }
AdaptionModule* Visitor::Adaption() { return Installed().adaption.get(); }
BaseLevelManager* Visitor::Level() { return Installed().level.get(); }
CameraFade* Visitor::CameraFade() { return Installed().cameraFade.get(); }
TallivarGameConfigSetting* Visitor::TallivarSetting() { return Installed().tallivarSetting; }
EnhanceTemplateManager* Visitor::EnhanceTemplates() { return Installed().enhanceTemplateManager; }
IAPPayDataSetting* Visitor::IapPayDataSetting() { return Installed().iapPayDataSetting; }
LeadIntroduceConfigSetting* Visitor::LeadIntroduceSetting() { return Installed().leadIntroduceSetting; }
// Set later than the other services, in `FrameWork::Launch`.
AudioSystem* Visitor::Audio() { return Installed().audio; }

// Passing null to one of these setters brings back the shared default. The object is stored as a
// plain pointer, so it has to outlive its use here.
void Visitor::SetSaveData(SaveDataManager* saveData) { Installed().saveData = saveData; }
void Visitor::SetSaveSlot(SaveSlotManager* saveSlot) { Installed().saveSlot = saveSlot; }
void Visitor::SetUserData(tallivar::UserData* userData) { Installed().userData = userData; }

}  // namespace tallivar
