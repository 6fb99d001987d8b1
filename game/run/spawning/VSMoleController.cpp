/*
 * Runs the mole's cycle: it appears, drops experience, then escapes or is defeated. `HandleUpdate`
 * drives this each frame, and the creature's death comes back through the callback given to
 * `SpawnWithoutReward`. `isOut_` tells a mole in play from one that is only fading or leaving, and
 * has to be cleared before an escape so that it isn't rewarded as a defeat. Lost experience waits
 * as packets in a queue, which outlives the mole and is emptied at the last place remembered for
 * it.
 */
#include "game/run/spawning/VSMoleController.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/RandomValues.h"
#include "game/config/enums/BattleMessageTriggerType.h"
#include "game/config/enums/RunKinds.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/BattleSession.h"
#include "game/run/VSTimer.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/messages/BattleMessages.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/pickups/InteractObjectLoadManager.h"
#include "game/world/pickups/TokenItem.h"

namespace tallivar {
namespace {

constexpr float shortestDropInterval = 0.01f, longestDropInterval = 1;

const TallivarGameConfigSetting& MoleSettings() { return *TallivarGameConfigSetting::instance(); }

}  // namespace

void VSMoleController::HandleUpdate(float deltaTime) {
    // The place is stored before orbs are created, so that they appear where the mole is in this
    // frame.
    if (IsMoleActive()) RememberOrbPlace();
    // Runs without a mole too, so that the packets left by an escaped or defeated one still drop.
    TryCreateMoleExp(deltaTime);
    if (!IsMoleActive()) return TryAppearMole(deltaTime);
    moleActiveTime_ += deltaTime;
    TryEscapeMole();
}

void VSMoleController::Reset() {
    if (moleTotal_) moleTotal_->Despawn();
    moleTotal_ = nullptr;
    isOut_ = false;
    autoAppearEnabled_ = true;
    moleActiveTime_ = appearInterval_ = preApeearTime_ = preDefeatTime_ = accumIntervalTimer_ = 0;
    createMoleExpQueue_.clear();
    deathDropDeadline_.reset();
    expStorageValue = MoleSettings().moleStartEXP;
}

float VSMoleController::RunTime() const { return session_.Timer->TotalTime(); }

// ---- Appearing and leaving

void VSMoleController::TryAppearMole(float deltaTime) {
    // Switching off the automatic appearance also stops the countdown below. `ManualSpawnMole`
    // doesn't look at this switch.
    if (IsMoleActive() || !autoAppearEnabled_) return;
    if (appearInterval_ > 0) {
        appearInterval_ -= deltaTime;
        return;
    }

    const TallivarGameConfigSetting& settings = MoleSettings();
    const auto pickups = static_cast<float>(session_.Reward->RewardList().size());
    // Enough pickups override the cooldown after a defeat and the random roll, but not the
    // interval above.
    const bool mustCome = pickups >= settings.moleImmediateAppearNeedCount;
    // A defeat time of 0 means that no mole has been defeated yet, so there is nothing to wait
    // for.
    const bool isCoolingDown = preDefeatTime_ != 0 && RunTime() - preDefeatTime_ < settings.moleReviveCD;
    if ((!mustCome && isCoolingDown) || pickups < settings.moleAppearNeedCount) return;

    // Set before the roll, so that a failed roll also waits for the whole interval instead of
    // rolling again in the next frame.
    appearInterval_ = settings.moleAppearInterval;
    // With a chance of 0.25, a roll of 25 still passes and 26 fails.
    if (!mustCome && settings.moleAppearChance * 100 < static_cast<float>(Range(0, 100))) return;
    Log::Info("生成鼹鼠");  // the mole appears
    ManualSpawnMole();
}

bool VSMoleController::ManualSpawnMole(std::optional<Vec3> position) {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (IsMoleActive() || (!position && !hero)) return false;
    // A failed spawn returns before the times are touched, so the next mole is still credited for
    // the whole wait.
    if (!Spawn(position ? *position : VSEnemySpawnController::FindPosition(hero->Position(), MoleSettings().moleApeearRange))) return false;

    // The mole carries more the longer it was away: 90 seconds with a factor of 0.5 add 45. This
    // must read the old time before the next line replaces it.
    expStorageValue += static_cast<int>((RunTime() - preApeearTime_) * MoleSettings().moleAppearEXPFactor);
    preApeearTime_ = RunTime();
    moleActiveTime_ = 0;
    TriggerBattleMessage(BattleMessageTriggerType::MoleAppeared);
    return true;
}

CharacterTotalController* VSMoleController::Spawn(Vec3 position) {
    // The callback can outlive this controller, so it holds a reference that it checks first.
    CharacterTotalController* mole =
        session_.Spawn->SpawnWithoutReward(MoleSettings().molePrefabName, position, [self = Ref(this)](CharacterTotalController& dead) {
            if (self) self->OnMoleDied(dead);
        });
    if (!mole) return nullptr;

    // Must be set before `RememberOrbPlace`, which uses the mole without a check.
    moleTotal_ = mole;
    isOut_ = true;
    RememberOrbPlace();
    if (StateMachine* machine = mole->Animator()) machine->Play("MoleAppearClip");
    PointAt(mole->GetObject(), MoleSettings().moleTargetingType);
    return mole;
}

void VSMoleController::TryEscapeMole() {
    if (!IsMoleActive() || moleTotal_->IsDead() || moleActiveTime_ < MoleSettings().moleRunawayTime) return;

    Log::Info("鼹鼠逃跑");  // the mole escapes
    // Cleared before `Eliminate`, because `OnMoleDied` gives rewards only while the mole is out.
    // `preDefeatTime_` stays as it is, so an escape leads to the runaway cooldown and not to the
    // one after a defeat.
    isOut_ = false;
    appearInterval_ = MoleSettings().moleRunawayCooldown;
    CharacterTotalController& mole = *moleTotal_;
    StopPointingAt(mole.GetObject());
    if (Collider* body = mole.BodyCollider()) body->SetEnabled(false);
    mole.Eliminate();
    if (StateMachine* machine = mole.Animator()) {
        machine->SetBool("DrillOut", true);
        machine->Play("MoleRunawayClip");
    }
}

void VSMoleController::OnMoleDied(CharacterTotalController& mole) {
    // Decided first, since the next lines remove the forced-kill mark and clear `isOut_`, which
    // are both read here.
    const bool isDefeated = moleTotal_ == &mole && isOut_ && !session_.Reward->IsForceKilled(mole);
    session_.Reward->RemoveForceKillTotal(mole);
    StopPointingAt(mole.GetObject());
    if (moleTotal_ == &mole) isOut_ = false;
    if (!isDefeated) return;

    RememberOrbPlace();
    if (mole.actionManager) mole.actionManager->enable = false;
    // Reads the previous defeat time and stores the new one in one step. Defeats at 120 and 300
    // seconds give 180 for the second; the first counts from 0.
    const float seconds = RunTime() - std::exchange(preDefeatTime_, RunTime());
    // The position is passed by value, because the mole may be back in its pool while the rewards
    // are still dropping.
    CoroutineManager::instance()->StartManagedCoroutine(DropDefeatRewards(seconds, mole.Position()), ManagedCoroutineGroup::Battle);
    VSEnemySpawnController::BecomeCorpse(mole);
}

Routine VSMoleController::DropDefeatRewards(float secondsSinceLastDefeat, Vec3 position) {
    const Ref self(this);
    const TallivarGameConfigSetting& settings = MoleSettings();
    AddExpDrop(static_cast<int>(secondsSinceLastDefeat * settings.moleDefeatEXPFactor));

    const float candies = secondsSinceLastDefeat * settings.moleDefeatCandyFactor;
    // Spreads the candies over the maximum time: 40 candies in 2 seconds give 0.05 seconds each,
    // unless the usual orb interval is shorter. The inner maximum avoids a division by zero.
    const float interval =
        std::min(settings.moleDropExpIntervala, std::max(settings.moleDeadRewardMaxTime / std::max(candies, 1.f), shortestDropInterval));
    // A fraction counts as a whole candy, so 2.5 gives three. With 0 the loop is skipped, but the
    // item below still drops.
    for (int dropped = 0; static_cast<float>(dropped) < candies; ++dropped) {
        session_.Reward->CreateRewardObjectAt(RewardInfoType::EnhanceModule, settings.moleDefeatCandyDropPool, 1, position);
        co_await Seconds(interval);
        // The controller may have been destroyed during the wait, so no member may be used before
        // this check.
        if (!self) co_return;
    }
    session_.Reward->CreateRewardObjectAt(RewardInfoType::EnhanceModule, settings.moleDefeatItemDropPool, 1, position);

    accumIntervalTimer_ = 0;
    // The deadline starts only after the candies; until then the orbs drop at their usual pace. An
    // empty queue must not get one, or it would remain and rush the orbs of a later mole.
    if (!createMoleExpQueue_.empty()) deathDropDeadline_ = RunTime() + settings.moleDeadRewardMaxTime;
}

// ---- Orbs

void VSMoleController::AddExpDrop(int exp) {
    const int size = PacketSize();
    // Splits the experience into packets: 25 with a size of 10 becomes 10, 10 and 5. Without a
    // size it stays in one packet, and 0 or less adds nothing.
    for (int left = exp; left > 0; left -= createMoleExpQueue_.back())
        createMoleExpQueue_.push_back(size > 0 ? std::min(size, left) : left);
}

// Returns 0 if the mole's row in the drop table has no experience.
int VSMoleController::PacketSize() const {
    const RewardDataVO* row =
        moleTotal_ ? RewardDataCfg::Instance().GetRewardData(moleTotal_->status->statusID, session_.Wave->CurrentWave + 1) : nullptr;
    if (!row) return 0;
    const auto exp = std::ranges::find(row->rewardInfo, RewardInfoType::Experience, &RewardDataVO::RewardInfo::infoType);
    return exp == row->rewardInfo.end() ? 0 : exp->intNum;
}

void VSMoleController::TryCreateMoleExp(float deltaTime) {
    const size_t queued = createMoleExpQueue_.size();
    if (queued == 0) return;

    float interval = MoleSettings().moleDropExpIntervala;
    size_t packets = 1;
    if (deathDropDeadline_) {
        const float timeLeft = *deathDropDeadline_ - RunTime();
        // At least one drop remains, even after the deadline, so the division below is always
        // valid.
        const size_t dropsLeft = static_cast<size_t>(std::max(timeLeft / shortestDropInterval, 1.f));
        interval = timeLeft <= 0 ? 0 : Clamp(timeLeft / static_cast<float>(queued), shortestDropInterval, longestDropInterval);
        // Rounds up, so that the queue is empty in time. With 1 second left, 100 drops are
        // possible, so 250 packets go 3 to an orb. After the deadline, one orb takes everything.
        packets = (queued + dropsLeft - 1) / dropsLeft;
    }
    // A call creates at most one orb. If frames are longer than the interval, the falling
    // `timeLeft` puts more packets into the next orbs.
    if ((accumIntervalTimer_ += deltaTime) < interval) return;

    accumIntervalTimer_ = 0;
    CreateMoleExp(packets);
    if (createMoleExpQueue_.empty()) deathDropDeadline_.reset();
}

// Creates one orb for this number of packets.
void VSMoleController::CreateMoleExp(size_t packets) {
    // `packets` must not exceed the length of the queue. The rounding in `TryCreateMoleExp` keeps
    // to this, as it divides by at least 1.
    const auto taken = createMoleExpQueue_.begin() + static_cast<std::ptrdiff_t>(packets);
    const int exp = std::accumulate(createMoleExpQueue_.begin(), taken, 0);
    createMoleExpQueue_.erase(createMoleExpQueue_.begin(), taken);

    const SceneObject* object = InteractObjectLoadManager::instance()->CreateAsset(MoleSettings().moleExpPrefabName);
    ExpItem* orb = object ? object->Get<ExpItem>() : nullptr;
    if (!orb) return;
    orb->isMoleVer = true;
    orb->addTokenNum = exp;
    session_.Reward->AddReward(*orb);
    orb->OnCreate(orbPlace_);
}

// Stores the place for the orbs, because the mole may have returned to its pool before the last one is dropped.
void VSMoleController::RememberOrbPlace() {
    // Needs a mole: callers check `IsMoleActive`, have just set it, or have compared it with the
    // dead creature.
    const Ref<PointManager>& points = moleTotal_->pointManager;
    orbPlace_ = points ? points->GetPoint(MoleSettings().pointName).Position() : moleTotal_->Position();
}

}  // namespace tallivar
