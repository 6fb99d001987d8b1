#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/time/Task.h"

namespace tallivar {

class BattleSession;
class CharacterTotalController;
class EnhanceItem;
class SurvivalTide;
struct BattlePlanVO;
struct BattleWaveVO;

enum class VSBattleWaveState { Init, Processing, WaveInterval, End };

// The schedule of one wave.
struct VSBattleWaveData {
    int ID = 0;
    int waveTime = 0;                                // seconds
    std::vector<const BattleWaveVO*> waveSpawnData;  // in order of time
    size_t spawnIndex = 0;                           // the next row to release
};

// Plays the run's plan: timed waves with a shop between them, a boss and a tide at the end of each stage, and the way to the next room
// (StageChange.cpp). A wave ends by its clock alone.
class VSBattleWaveController : public Object {
public:
    explicit VSBattleWaveController(BattleSession& session) : session_(session) {}

    // Where the run stands. Waves and stages count from 0, and waves go on counting through the stages; tides count from 1
    VSBattleWaveState state = VSBattleWaveState::Init;
    int CurrentWave = -1, CurrentStage = 0;
    int CurrentWaveIndex() const;  // within its stage
    bool isLastWave() const;
    bool IsFinalWave() const { return isLastWave(); }
    int TideIndex() const { return tideIndex_; }
    bool isSurviveTide() const { return isSurviveTide_; }
    const BattlePlanVO* planData() const;

    // The current wave. `BossCount` counts its boss rows that are still to be beaten
    std::optional<VSBattleWaveData> waveData;
    bool isBossWave = false, hasKilledBossThisStage = false;
    int BossCount = 0;

    Event<> onWaveStart;
    Event<> onWaveEnd;  // of a wave without a boss
    Event<> onShopOpened;
    Event<CharacterTotalController*> onBossClear;

    // For the session and its owner
    void Init();
    void HandleUpdate();
    void CleanupTransientListeners();
    void Reset();

    // Starts the stage's next wave, or after its last one the shop and the tide.
    void StartWave(bool addWave);
    void EndWave();
    // The same as `StartWave`, and the followers come to the hero.
    void EnterNextWave();
    // A shop that the hero's death holds back opens after the revive.
    void RefreshAndOpenShop(std::function<void()> onEnd);

    // For the console; the wave counts from 0. False if the plan has no such wave, or a room change is under way.
    bool JumpToWave(int wave);

private:
    static SurvivalTide* Tide();
    int WaveCountOf(int stage) const;
    int FirstWaveOf(int stage) const;
    bool IsLastStage() const;
    void SetupWaveState();
    int CountBossRows() const;
    void ReleaseDueRows();

    void EndStage();
    void OnBossClear(CharacterTotalController* boss);
    void RunCountdown();
    void OpenShopBeforeTide(bool announcesTide);
    void StartTide(bool announcesTide);
    void DropBossReward(CharacterTotalController& boss);
    // A module from the pool of the current stage, or null if there is none.
    EnhanceItem* MakeGift(const std::vector<int>& poolsByStage) const;

    void OnSurviveTideSuccessEnd();
    void OnTeleportShowEnd();
    Task<> SwitchStageAfterWindows();
    void SwitchStage();
    void LeaveRoomFor(int stage);
    void OnEnterNewRoom();
    Task<> CompleteRoomSceneEnter();
    void StartInNewRoom();
    void ForgetTide();

    // After a boss has fallen early, the clock on the screen runs down quickly.
    struct Countdown {
        float from = 0, elapsed = 0;
    };

    BattleSession& session_;
    std::optional<Countdown> countdown_;
    std::optional<std::function<void()>> heldShop_;
    int tideIndex_ = 0;
    bool isSurviveTide_ = false, isSurviveTideFlowActive_ = false, isChangingRoom_ = false;
};

}  // namespace tallivar
