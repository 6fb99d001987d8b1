#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/time/Routine.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/services/messages/NetResult.h"
#include "game/state/saving/SaveRoot.h"

namespace tallivar {

// Manages the player's saved game: it loads the saved state, saves changes at the end of each frame, and changes between the menu and the
// harbour.
class GameManager : public SceneSingleton<GameManager> {
public:
    // Makes this component's late hook run after all others, so that their changes are saved in the same frame.
    static constexpr int order = 10000;
    // Whether the game runs without a server. This is always true, except in tests.
    struct Standalone {
        bool isOffline = true;
    };
    static bool UseStandaloneOfflineMode() { return The<Standalone>().isOffline; }

    // Start the game and load the saved state. It is loaded only once, however often these functions are called
    void EnterSinglePlayerGame();
    void EnterAccountLogin() { EnterSinglePlayerGame(); }
    void EnsureOfflineUserContext();
    void CompleteSinglePlayerBootstrap();
    void BootstrapAfterLogin();
    // Loads the player's data. Returns a status, and the reason if loading has failed.
    Task<std::pair<MessageStatus, std::string>> RequestLoadPlayerDataAsync();

    // Register and load the save modules, which are the parts of the saved state. If any is registered before the start, the game's own
    // ones are left out
    void Register(std::string key, SaveRoot::ModuleGetter get) { root_.Register(std::move(key), std::move(get)); }
    void RegisterCoreModules();
    void LoadAllModules();

    // Requests that a module is saved at the end of this frame. Without a key, or with an unknown one, all modules are written anew
    void Save(std::string_view moduleKey = {}) { root_.MarkDirty(moduleKey); }
    // Save now instead of at the end of the frame. They pass the text to the writer and don't wait for the disk
    void SaveNow();
    void FlushPendingSave();

    // Change to another scene. The tasks run by themselves and needn't be awaited
    Task<> EnterBaseSceneAsync();
    Task<> EnterTutorialAsync();
    Task<> BackToMenuAsync();
    void EnterBaseScene() { EnterBaseSceneAsync(); }
    void EnterTutorial() { EnterTutorialAsync(); }
    void BackToMenu() { BackToMenuAsync(); }

    // End the current run and release what it has loaded. If this is requested again meanwhile, the second request only waits for the
    // first. The task's result is always true, and `onComplete` is called in any case
    Task<bool> RestartAsync();
    void Restart() { RestartAsync(); }
    Routine RestartRoutine(std::function<void()> onComplete = nullptr);
    bool IsRestarting() const { return isRestarting_; }
    void ClearRuntimeAfterBattleExit();

    // Developer functions. `ClearData` starts a new game. `SetGlobalUnlock` toggles the setting that unlocks everything, and buys all
    // enhancements
    void ClearData();
    void SetGlobalUnlock();
    void AddToken();
    void AddRandomChance();

    void Init() override;
    void OnLate() override;

private:
    void Load(std::string text);

    SaveRoot root_;
    bool bootstrapped_ = false;
    bool isRestarting_ = false;
};

}  // namespace tallivar
