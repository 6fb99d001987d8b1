/*
 * Starts the game and carries the saved state between the modules in root_ and SaveDataService.
 * Entering the game signs the user in and then registers, initializes and loads the modules once.
 * From then on, changes only mark modules as dirty, and the late hook writes them at the end of
 * the frame. Until loading is complete, nothing is written.
 */
#include "game/state/saving/GameManager.h"

#include "engine/core/files/FileWriter.h"
#include "game/Framework/boot/KeshSetting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/LevelObject.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/state/Needs.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/saving/SaveDataService.h"

namespace tallivar {
namespace {

// Returns the user's id. An installation without one belongs to the local player from now on.
std::string OfflineUserId() {
    const std::string localPlayer = "LocalPlayer";
    GameSetting& game = KeshSetting::instance()->gameSetting;
    if (game.UserId().empty()) game.SetUserId(localPlayer);
    return game.userId == localPlayer ? localPlayer : game.UserId();
}

}  // namespace

// Pending changes are thus also written when the file writer raises onLastChance, not only at the
// end of a frame.
void GameManager::Init() { The<FileWriter>().onLastChance.Add(this, &GameManager::FlushPendingSave); }

// ---- Starting

void GameManager::EnterSinglePlayerGame() {
    EnsureOfflineUserContext();
    EnsureDefaultSocialPlatform();
    RegisterPlayerDataSenders();
    CompleteSinglePlayerBootstrap();
}

void GameManager::EnsureOfflineUserContext() {
    SignInOffline(
        {.userId = OfflineUserId(), .nickName = "Player", .platformId = "local", .token = Visitor::Settings()->gameSetting.offlineToken});
}

// On a repeated call the modules aren't loaded again, but the login flag is set and the level
// reloaded each time.
void GameManager::CompleteSinglePlayerBootstrap() {
    BootstrapAfterLogin();
    PlayerManager::Instance()->SetIsLogin(true);
    LevelObject::ReloadLevel();
}

// PostLoadInit runs in a pass of its own, when every module has been loaded. The flag is set last,
// because OnLate and FlushPendingSave write nothing before that, so a half-loaded state can't
// replace the save.
void GameManager::BootstrapAfterLogin() {
    if (bootstrapped_) return;
    RegisterCoreModules();
    root_.CallEach(&SaveModule::Init);
    LoadAllModules();
    root_.CallEach(&SaveModule::PostLoadInit);
    bootstrapped_ = true;
}

void GameManager::LoadAllModules() { Load(SaveDataService::Instance()->LoadGameBlob()); }

// Text that yields no data is loaded as an empty save. If root_ returns a reason, the original
// text is kept with it, which is why the text is moved only after parsing.
void GameManager::Load(std::string text) {
    std::string reasonToKeep = root_.Load(UserSaveData::FromString(text).value_or(UserSaveData()));
    if (reasonToKeep.empty()) return;
    SaveDataService::Instance()->KeepLoadedText(std::move(text), std::move(reasonToKeep));
}

// Reports only whether loading succeeded. It passes nothing to the modules.
Task<std::pair<MessageStatus, std::string>> GameManager::RequestLoadPlayerDataAsync() {
    const LocalOutcome outcome = co_await SaveDataService::Instance()->LoadLocalSaveAsync();
    if (outcome.Ok()) co_return std::pair(MessageStatus::Success, std::string());
    co_return std::pair(MessageStatus::Failed, Format("Load local save failed. code={0}, message={1}", outcome.code, outcome.message));
}

// ---- Saving

void GameManager::OnLate() {
    if (!bootstrapped_) return;
    // Comes before the flush because modules can mark themselves as dirty in LateUpdate.
    root_.CallEach(&SaveModule::LateUpdate);
    FlushPendingSave();
}

// Save without a key marks all modules, so everything is written anew.
void GameManager::SaveNow() {
    Save();
    FlushPendingSave();
}

void GameManager::FlushPendingSave() {
    if (bootstrapped_ && root_.NeedsWriting()) SaveDataService::Instance()->SaveGameBlob(root_.Write());
}

// ---- Developer functions

void GameManager::ClearData() {
    // Replaces the state of the modules that are already registered. Their Init isn't repeated,
    // but PostLoadInit is, as after a normal load.
    Load({});
    root_.CallEach(&SaveModule::PostLoadInit);
    SaveNow();
}

void GameManager::SetGlobalUnlock() {
    UnlockManager& gates = *UnlockManager::Instance();
    gates.globalUnlock = !gates.globalUnlock;
    // Needed because the field is set directly, which marks nothing.
    gates.MarkDirty();
    for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) {
        // Runs on each toggle, so switching the setting off again doesn't take enhancements back.
        if (row->handbookUnlockCostNum >= 1) EnhanceUnlockManager::Instance()->UnlockEnhance(row->id);
    }
}

void GameManager::AddToken() {
    for (const TokenType type : {TokenType::Coin, TokenType::Gem}) TokenManager::Instance()->Add(type, 1000);
}

void GameManager::AddRandomChance() { GrantRandomDrinkChance(); }

}  // namespace tallivar
