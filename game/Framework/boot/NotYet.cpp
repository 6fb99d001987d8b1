// Stand-ins for what other folders will bring, a block for each. Whoever builds the real thing deletes the block.

#include "game/Framework/boot/NotYet.h"

#include "engine/core/Log.h"
#include "engine/input/Controls.h"
#include "game/Framework/boot/Services.h"
#include "game/Framework/loading/LoaderEngine.h"
#include "game/common/I18n.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

std::nullptr_t NotYet(std::string_view what) {
    Log::InfoOnce("{0}: not there yet", what);
    return nullptr;
}

// game/state
void EnterSinglePlayerGame() { NotYet("game state"); }

// game/state/settings
SaveDataManager* UsualSaveData() { return NotYet("save stores"); }
SaveSlotManager* UsualSaveSlot() { return NotYet("save slots"); }
UserData* UsualUserData() { return NotYet("preferences"); }
int UserLanguageId() { return NotYet("preferences", -1); }
void InitializeLocalSettings() { NotYet("local settings"); }
void ApplyStoredDisplayMode() { NotYet("display mode"); }

// game/presentation/sound
AudioSystem* MakeAudio() { return NotYet("sound"); }

// game/ui/components/words
void InitLanguages(int) { NotYet("languages"); }
LocalizationManager* LocalizationService() { return NotYet("languages"); }
std::optional<std::string_view> FindLocalizedText(std::string_view) { return NotYet("languages", std::nullopt); }
RichTagManager* RichTagService() { return NotYet("rich tags"); }

// game/world/assets
Task<> LoadUILoadManager() { co_return void(NotYet("load manager of the interface")); }
Task<> WarmUpUITemplate(std::string id) { co_return void(NotYet("warm-up of " + id)); }

// game/input
KeshNavigationControl* NavigationService() { return NotYet("focus"); }
Key FindBoundKey(int, InputActionId) { return NotYet("bindings", Key::None); }
PadControl FindBoundPadControl(int, InputActionId) { return NotYet("bindings", PadControl::None); }

// game/world/roads
std::shared_ptr<BaseLoaderEngine> MakeLoaderEngine() { return NotYet("the game's loader engine", std::make_shared<LoaderEngine>()); }
std::shared_ptr<BaseLevelManager> MakeLevelManager() { return NotYet("level manager"); }

// game/ui/hub
std::shared_ptr<KeshView> MenuView() { return NotYet("menu"); }

// game/battle/buffs
EnhanceTemplateManager* LoadEnhanceTemplateManager() { return NotYet("enhancement templates"); }

// game/services
Task<bool> InitializePlatform() { co_return NotYet("platform", true); }
void StartPlayTimeCompliance() { NotYet("play-time rules"); }
SocialManager* SocialService() { return NotYet("social platform"); }
AccountModules* AccountService() { return NotYet("account modules"); }

}  // namespace tallivar
