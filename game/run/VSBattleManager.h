#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/time/Routine.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/assets/Loan.h"
#include "game/run/BattleSession.h"

namespace tallivar {

class DodgePointShowForm;
class ISceneMapInitter;
class RoomCreateForm;
class RunWarmups;
class VSQAController;

// Owns the current run, and is the way to its controllers. It starts the run (RunStart.cpp), ticks and pauses it, and ends and leaves
// it (RunEnd.cpp). It lives as long as the process.
//
//     if (BattleSession* run = VSBattleManager::CurrentSession()) ++run->Data->killCount;
class VSBattleManager : public SceneSingleton<VSBattleManager> {
public:
    // The pause owner while the hero's death is presented.
    static constexpr std::string_view PauseSourcePlayerDeadTimeline = "PauseSourcePlayerDeadTimeline";
    static constexpr int RandomAgentSkillMatchBuffID = 300015;

    VSBattleManager();
    ~VSBattleManager() override;

    // The state of the run. These create nothing and log nothing; the pointers are null where there is none
    static BattleSession* CurrentSession();
    static ISceneMapInitter* sceneMapInitter();
    static RoomCreateForm* currentRoom();
    static bool IsStartBattle() { return BattleFlags::Now().isStartBattle; }
    static bool IsRunning() { return BattleFlags::Now().isRunning; }

    // The controllers, for callers that expect a run. Without one each logs an error and answers null
    VSBattleDataController* DataController() const;
    VSEnemySpawnController* SpawnController() const;
    VSShopController* ShopController() const;
    VSEnemyRewardController* RewardController() const;
    VSMoleController* MoleController() const;
    VSBattleWaveController* WaveController() const;
    VSHAtkController* HAtkController() const;
    VSEnemyStatusEnhanceController* StatusEnhanceController() const;
    VSTimer* Timer() const;
    VSEnemyTotalController* TotalController() const;
    VSDamageDetailManager* DamageDetailManager() const;
    VSBattleParameterController* BattleParameterController() const;
    VSFollowerController* FollowerController() const;
    VSUIShowEffectController* UIShowEffectController() const;
    VSProjectileController* ProjectileController() const;
    class TagDamageAmpManager* TagDamageAmpManager() const;
    VSBattlePassController* BattlePassController() const;

    // These two need no run
    VSQAController* QaController() const { return qaController_.get(); }
    RunWarmups& Warmups() const { return *warmups_; }

    // Starting. `StartBattle` loads the battle scene and starts the run in it; the others are its steps, which the tutorial shares
    void StartBattle();
    void CreateSessionIfNeeded();
    void PrepareBattleDataIfNeeded();
    void InitBattle();
    void EnterPreparedSession() { session_->Enter(); }
    Task<> EnterSessionAsync(std::function<void(float)> onProgress = {});
    void ShowBattleDodgePoint();

    // The run is paused while any owner remains. An owner is an object or a text, and counts once
    void Pause(const RefBase& owner, bool pause) { SetPauseOwner(owner, pause); }
    void Pause(std::string_view owner, bool pause) { SetPauseOwner(std::string(owner), pause); }
    void Pause(bool pause) { SetPauseOwner(RefBase(), pause); }
    void ForceClearPauseState(bool keepSessionPaused);

    // While the hero's death is being settled, shop and reward windows are held back
    bool IsPlayerDeathSettling() const { return isPlayerDeathSettling_; }
    void SetPlayerDeathSettling(bool settling) { isPlayerDeathSettling_ = settling; }
    bool CanOpenBattleFlowWindow() const { return !isPlayerDeathSettling_; }
    bool CanQueueBattleRewardWindow() const { return !isPlayerDeathSettling_; }
    int LessReviveTimes = 0;

    // Code that waits notes the generation first, and goes on only if it is still that of the current run
    int BattleSessionGeneration() const { return sessionGeneration_; }
    bool IsCurrentBattleSession(int generation) const { return session_ && generation == sessionGeneration_; }
    // The same for a callback: it does nothing once this run has been left.
    std::function<void()> WhileCurrent(std::function<void()> callback) const;

    // Ending. A defeat doesn't pass through `EndBattle`: its presentation adds `OnFailEndBattleEnd` to "ON_DEAD_TELEPORT_OUT_END"
    void OnLastWaveWin();
    void EndBattle(bool success);
    void OnSuccessEndBattleEnd();
    void OnFailEndBattleEnd();
    // A second call during the first does nothing.
    Task<> ReturnToBase();

    // Tears the run down over several frames. A second exit only waits for the first.
    Routine ExitBattleRoutine();
    Routine ExitBattleAndThen(std::function<void()> afterExit);
    bool IsExitingBattle() const { return isExitingBattle_; }

    void OnStep() override;
    void OnFrame() override;
    void OnLate() override;

private:
    using PauseOwner = std::variant<RefBase, std::string>;

    void SetPauseOwner(PauseOwner owner, bool pause);
    bool TicksControllers() const { return session_ && IsStartBattle() && IsRunning(); }

    Task<> OnStartBattle();
    Task<> PrepareRun(int generation);
    void OnBattleSceneEnterClosed();
    void BeginPlay();
    void ApplyBattleStartPersistentBuff();
    void AbandonStart(std::string_view reason);
    void HideBattleDodgePoint();

    void StopTheFight();
    void SettleAndShowResult(bool success);
    void PayOut();
    void ShowResult(bool success);
    void ClearBattleEndListeners();
    void PrepareForBattleExit();

    std::unique_ptr<BattleSession> session_;
    std::unique_ptr<RunWarmups> warmups_;
    std::unique_ptr<VSQAController> qaController_;
    std::set<PauseOwner> pauseOwners_;
    Loan<DodgePointShowForm> dodgePointForm_;
    int sessionGeneration_ = 0;
    bool isPlayerDeathSettling_ = false, isFighting_ = false, isSettling_ = false, isReturning_ = false, isExitingBattle_ = false;
};

}  // namespace tallivar
