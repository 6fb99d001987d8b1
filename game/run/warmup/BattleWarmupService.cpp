/*
 * Starts the loading needed for battles early and lets a caller wait for it. The configuration and
 * windows are loaded once, while the creatures are loaded for a given session and plan. All tasks
 * are kept in one shared `WarmupTasks`, so that a later wait joins the work already begun. Each is
 * wrapped so that an error is logged and doesn't reach the one who waits.
 */
#include "game/run/warmup/BattleWarmupService.h"

#include <tuple>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "game/assets/UILoadManager.h"
#include "game/battle/feedback/AttackSignRangeShowManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/numbers/NumberShowManager.h"
#include "game/config/settings/RuntimeConfigWarmup.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/warmup/RunWarmups.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

namespace {

struct WarmupTasks : Object {
    Task<> runtimeConfig, globalUi, battleContext;
    std::pair<int, int> contextKey;  // the session's generation and its plan
    bool hasStartedGlobal = false;
};

// Turns a failed warm-up into a finished one, so `WaitForCurrentBattleWarmupAsync` goes on to the
// next task.
Task<> RunSafeAsync(Task<> task) {
    try {
        co_await task;
    } catch (...) {
        Log::Caught("a warm-up");
    }
}

Task<> WarmUpWindows() {
    std::vector<const char*> names = {"UI_Win_Shop",
                                      "UI_Win_LevelUPReward",
                                      "UI_Win_EnhanceRewardShow",
                                      "UI_Win_EnhanceRewardSelectShow",
                                      "UI_Win_BattlePassQuest",
                                      "UI_Win_GeneralRewardShow"};
    if (!PlayerManager::Instance()->PlayerData().isCompleteTutorialsLevel)
        names.insert(names.end(), {"UI_View_TutorialBattle", "UI_Win_TutorialComic"});

    UILoadManager* screens = UILoadManager::instance();
    for (const char* name : names) {
        // Names without a template file are skipped. The windows load one after the other.
        if (The<Assets>().Files().At(typeid(Template), name)) co_await screens->WarmupAssetAsync(name, std::string(), nullptr);
    }
    const TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    if (effects && effects->numberShow) effects->numberShow->WarmupVisualAssets();
    if (effects && effects->signRangeShow) effects->signRangeShow->WarmupVisualAssets();
}

}  // namespace

void BattleWarmupService::StartGlobalWarmup() {
    WarmupTasks& tasks = The<WarmupTasks>();
    // Also guards the subscription below, which would otherwise be added again with each battle.
    if (std::exchange(tasks.hasStartedGlobal, true)) return;
    tasks.runtimeConfig = RunSafeAsync(RuntimeConfigWarmup::WarmupAllAsync());
    tasks.globalUi = RunSafeAsync(WarmUpWindows());

    RunWarmups& warmups = VSBattleManager::instance()->Warmups();
    EnhanceUnlockManager::Instance()->OnEnhanceUnlocked.Add(&warmups, &RunWarmups::WarmupUnlockedEnhanceProjectileAsync);
}

void BattleWarmupService::StartCurrentBattleWarmup() {
    StartGlobalWarmup();
    VSBattleManager& manager = *VSBattleManager::instance();
    // Must come before the key is built, because the plan is read from this data.
    manager.PrepareBattleDataIfNeeded();

    WarmupTasks& tasks = The<WarmupTasks>();
    const std::pair key(manager.BattleSessionGeneration(), manager.DataController()->planID);
    // Plans start at 1, so the initial key of zeros never matches. A second call for generation 3
    // and plan 7 joins the running task; generation 4 starts a new one, and so does the same key
    // once its task is done.
    if (key.second < 1 || (key == tasks.contextKey && !tasks.battleContext.Done())) return;
    tasks.contextKey = key;
    tasks.battleContext = RunSafeAsync(manager.Warmups().WarmupBattleEnemyCacheAsync(key.second));
}

Task<> BattleWarmupService::WaitForCurrentBattleWarmupAsync(std::function<void(float)> onProgress) {
    StartCurrentBattleWarmup();
    const WarmupTasks& all = The<WarmupTasks>();
    // A copy of the tasks, so a new battle warm-up that replaces `battleContext` during the wait
    // doesn't change what is awaited here.
    const std::vector<Task<>> tasks = {all.runtimeConfig, all.globalUi, all.battleContext};
    for (size_t done = 0; done < tasks.size();) {
        // The tasks are already running, so waiting in this order costs no extra time. Progress
        // goes 1/3, 2/3, 1 by the order of the list, even if a later task ends first.
        co_await tasks[done++];
        if (onProgress) onProgress(static_cast<float>(done) / static_cast<float>(tasks.size()));
    }
}

}  // namespace tallivar
