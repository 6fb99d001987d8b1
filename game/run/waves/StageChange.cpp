// The functions of the wave controller that end a stage: its rewards, and the change to the next room.
#include <utility>
#include <vector>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/timeline/GameTimelines.h"
#include "game/common/Logger.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/run/HeroTeleport.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/run/waves/SurvivalTide.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/pickups/AbsorbTrajectoryController.h"
#include "game/world/pickups/EnhanceItem.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {

namespace {

void LetHeroTake(BeInteractiveForTake& pickup) { pickup.Interact(Ref(RoleAssetManager::Hero())->GetObject()); }

bool IsFlying(const BeInteractiveForTake& pickup) {
    const AbsorbTrajectoryController* flight = pickup.Get<AbsorbTrajectoryController>();
    return flight && flight->Active();
}

// Kills a creature and removes it at once, without the animation of its death.
void KillUnseen(CharacterTotalController& creature) {
    const bool needDeadAnim = std::exchange(creature.needDeadAnim, false);
    creature.Eliminate();
    creature.HandleDeadStart();
    creature.needDeadAnim = needDeadAnim;
}

}  // namespace

void VSBattleWaveController::OnSurviveTideSuccessEnd() {
    isSurviveTide_ = false;
    isSurviveTideFlowActive_ = isChangingRoom_ = true;
    state = VSBattleWaveState::WaveInterval;
    waveData.reset();
    if (!VSBattleManager::IsStartBattle()) return;

    if (IsLastStage()) {
        if (const Logger* logger = Logger::Instance()) logger->Log("最后一波结算!");  // settling the last wave
        AchievementManager::Instance()->FlushBattleBatch();
        VSBattleManager::instance()->OnLastWaveWin();
    } else {
        Visitor::EventCenter()->AddListener(ON_TELEPORT_OUT_END, this, &VSBattleWaveController::OnTeleportShowEnd);
        TeleportHeroOut(session_);
    }
}

// If the boss wasn't defeated, it has dropped nothing, and the hero gets the stage's own reward instead.
void VSBattleWaveController::OnTeleportShowEnd() {
    CleanupTransientListeners();
    ShowRoomTransition(true);
    EnhanceItem* gift = hasKilledBossThisStage ? nullptr : MakeGift(planData()->waveStageToReward);
    if (gift) {
        // The player chooses before the next room opens. Windows that have waited since the teleport began come first.
        session_.UIShowEffect->SetCanShow(true);
        LetHeroTake(*gift);
    }
    SwitchStageBehindTransition(gift != nullptr);
}

// Also waits for a boss that has just fallen, because its death holds the camera in the old room.
Task<> VSBattleWaveController::SwitchStageBehindTransition(bool afterWindows) {
    VSBattleManager& manager = *VSBattleManager::instance();
    const int generation = manager.BattleSessionGeneration();
    co_await Until([&] {
        if (!manager.IsCurrentBattleSession(generation)) return true;
        return !session_.UIShowEffect->IsHeld() && !(afterWindows && session_.UIShowEffect->IsBusy());
    });
    if (manager.IsCurrentBattleSession(generation)) SwitchStage();
}

void VSBattleWaveController::SwitchStage() {
    if (!VSBattleManager::IsStartBattle()) return;
    session_.UIShowEffect->SetCanShow(false);
    ReceiverBase::SetInputEnable(true);
    Visitor::EventCenter()->AddListener(ON_ENTER_NEW_ROOM, this, &VSBattleWaveController::OnEnterNewRoom);
    LeaveRoomFor(CurrentStage + 1);
}

void VSBattleWaveController::TakeRemainingPickups() {
    for (const Loan<BeInteractiveForTake>& pickup : std::vector(session_.Reward->RewardList())) {
        if (pickup) LetHeroTake(*pickup);
    }
}

void VSBattleWaveController::TakeFlyingPickups() {
    for (const Loan<BeInteractiveForTake>& pickup : std::vector(session_.Reward->RewardList())) {
        if (pickup && IsFlying(*pickup)) LetHeroTake(*pickup);
    }
}

// Kills the creatures without reward. They don't play their deaths, because that of a boss would hold the camera in the old room.
void VSBattleWaveController::LeaveRoomFor(int stage) {
    session_.LeaveRoom();
    TakeRemainingPickups();
    CurrentStage = stage;
    CurrentWave = FirstWaveOf(stage) - 1;

    // All are marked first, because one death may cause another.
    const std::vector<Loan<CharacterTotalController>> enemies = session_.Total->totalList;
    for (const Loan<CharacterTotalController>& enemy : enemies) {
        if (enemy) session_.Reward->AddForceKillTotal(*enemy);
    }
    for (const Loan<CharacterTotalController>& enemy : enemies) {
        if (enemy) KillUnseen(*enemy);
    }
    VSBattleManager::sceneMapInitter()->SwitchNextRoom(stage);
}

void VSBattleWaveController::OnEnterNewRoom() {
    CleanupTransientListeners();
    ShowRoomTransition(false);
    TeleportHeroIn();
    PlayGameTimeline(GameTimelineType::SceneEnter);
    SetRoomTitleClosedCallback(VSBattleManager::instance()->WhileCurrent([this] { CompleteRoomSceneEnter(); }));
}

Task<> VSBattleWaveController::CompleteRoomSceneEnter() {
    VSBattleManager& manager = *VSBattleManager::instance();
    const int generation = manager.BattleSessionGeneration();
    if (RoomCreateForm* room = VSBattleManager::currentRoom()) co_await room->PreloadRoomAudioAsync(&manager);
    if (!manager.IsCurrentBattleSession(generation) || !VSBattleManager::IsStartBattle()) co_return;

    StartInNewRoom();
    ReleaseHeroAfterTeleport(session_);
}

void VSBattleWaveController::StartInNewRoom() {
    isChangingRoom_ = false;
    if (RoomCreateForm* room = VSBattleManager::currentRoom()) room->PlayRoomAudio(RoomCreateForm::DefaultRoomAudioFadeDuration);
    EnterNextWave();
}

// ---- Jumping to a wave

bool VSBattleWaveController::JumpToWave(int wave) {
    if (wave < 0 || wave >= FirstWaveOf(BattlePlanVO::stageCount) || isChangingRoom_) return false;
    int stage = 0;
    while (wave >= FirstWaveOf(stage + 1)) ++stage;

    ForgetTide();
    tideIndex_ = stage;
    if (stage == CurrentStage) {
        CurrentWave = wave - 1;
        StartWave(true);
        return true;
    }

    isChangingRoom_ = true;
    state = VSBattleWaveState::WaveInterval;
    waveData.reset();
    Visitor::EventCenter()->AddListener(ON_ENTER_NEW_ROOM, this, [this, wave] {
        CleanupTransientListeners();
        CurrentWave = wave - 1;
        StartInNewRoom();
    });
    LeaveRoomFor(stage);
    return true;
}

void VSBattleWaveController::ForgetTide() {
    countdown_.reset();
    heldShop_.reset();
    isSurviveTide_ = false;
    if (SurvivalTide* tide = Tide()) {
        tide->Stop();
        tide->bossClearState = false;
    }
}

}  // namespace tallivar
