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

// The game as a player resumes it: it loads the saved state, saves what has changed at the end of each frame, and leads from the menu to
// the harbour and back.
class GameManager : public SceneSingleton<GameManager> {
public:
    // Its late hook comes after all others, so that what they change is saved with the same frame.
    static constexpr int order = 10000;
    // Only tests clear this flag: no setting and no launch option does.
    struct Standalone {
        bool isOffline = true;
    };
    static bool UseStandaloneOfflineMode() { return The<Standalone>().isOffline; }

    // Starting. The modules are loaded once, however often these are called
    void EnterSinglePlayerGame();
    void EnterAccountLogin() { EnterSinglePlayerGame(); }
    void EnsureOfflineUserContext();
    void CompleteSinglePlayerBootstrap();
    void BootstrapAfterLogin();
    // The text beside the status says what failed.
    Task<std::pair<MessageStatus, std::string>> RequestLoadPlayerDataAsync();

    // The modules. If any is registered before the start, the game's own are left out
    void Register(std::string key, SaveRoot::ModuleGetter get) { root_.Register(std::move(key), std::move(get)); }
    void RegisterCoreModules();
    void LoadAllModules();

    // Saving, at the end of this frame. Without a key, or with one that no module has, every leaf is made anew
    void Save(std::string_view moduleKey = {}) { root_.MarkDirty(moduleKey); }
    // The same at once. Both hand the text to the writer and don't wait for the disk
    void SaveNow();
    void FlushPendingSave();

    // From place to place. A task goes on by itself, so it need not be awaited
    Task<> EnterBaseSceneAsync();
    Task<> EnterTutorialAsync();
    Task<> BackToMenuAsync();
    void EnterBaseScene() { EnterBaseSceneAsync(); }
    void EnterTutorial() { EnterTutorialAsync(); }
    void BackToMenu() { BackToMenuAsync(); }

    // Leaving a run. A restart that is asked for during another only waits for that one. `onComplete` is called however it ends
    Task<bool> RestartAsync();
    void Restart() { RestartAsync(); }
    Routine RestartRoutine(std::function<void()> onComplete = nullptr);
    bool IsRestarting() const { return isRestarting_; }
    void ClearRuntimeAfterBattleExit();

    // For developers. `ClearData` makes it a new game; `SetGlobalUnlock` flips the switch that opens every gate, and buys all there is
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
