/*
 * Moves a knocked-back character by giving its motor a new horizontal velocity in each update.
 * EnterBeRepelled stores direction and distance and switches the state on, FixedUpdateAction
 * advances `progress_` and turns the change into a step, and Stop or ResetAction switches the
 * state off. With an ImpactAction, each step is first checked for a crash, which ends the
 * knock-back or turns its direction. For enemies, a routine takes over the updates after death.
 */
#include "game/battle/actions/motion/BeRepelledAction.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Routine.h"
#include "engine/core/time/Wait.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/BePushAction.h"
#include "game/battle/actions/motion/ImpactAction.h"
#include "game/battle/actions/motion/LevelVelocity.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/skills/RunClock.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {
namespace {

// Returns the fraction of a knock-back's distance that is covered after this fraction of its duration.
float RepelledShare(float progress) { return progress * (2 - progress); }

// Continues the knock-back of a dead enemy, which the run doesn't update any more.
Routine CarryOnAfterDeath(Ref<BeRepelledAction> action, Ref<CharacterTotalController> enemy) {
    while (action->BeRepelled()) {
        co_await NextFrame();
        if (action->BeRepelled() && enemy->IsDead()) action->FixedUpdateAction(RunDeltaTime());
    }
}

}  // namespace

void BeRepelledAction::Describe(Fields<BeRepelledAction>& f) {
    f("repelRate", &BeRepelledAction::repelRate);
    // This is the starting value. `ReboundCount` is overwritten with it whenever a knock-back
    // begins.
    f("reboundCount", &BeRepelledAction::baseReboundCount);
}
REGISTER(BeRepelledAction);

void BeRepelledAction::Init() { impact_ = Manager()->FindAction<ImpactAction>(); }

void BeRepelledAction::EnterBeRepelled(DamageBattleComponent* source, float distance, CharacterTotalController* repeller, Vec3 direction) {
    // A distance of 0 or less leaves a running knock-back as it is.
    if (distance * repelRate <= 0 || !Total() || !Total()->motor) return;
    if (impact_) {
        impact_->preRepelDamageSource = source;
        impact_->repeller = repeller;
    }
    if (auto* push = Manager()->FindAction<BePushAction>()) push->EndPush();

    direction_ = Normalised(RemoveY(direction));
    distance_ = distance * repelRate;
    progress_ = 0;
    ReboundCount = baseReboundCount;
    // Read before SetRepelled changes it. A replaced knock-back still has its routine, and a
    // second one would move a dead enemy twice per frame.
    const bool isNew = !beRepelled_;
    SetRepelled(true);
    if (isNew && Total()->HasTag(EntityTag::Enemy) && GetObject().IsActive()) Start(CarryOnAfterDeath(this, Total()));
    onRepelEnter.Raise(*this);
}

void BeRepelledAction::ChangeRepelDistance(float distance) { distance_ = std::max(distance, 0.f); }

void BeRepelledAction::SetRepelled(bool repelled) {
    if (!repelled && !beRepelled_) return;
    needFixedUpdate_ = beRepelled_ = repelled;
    Total()->motor->needFriction = !repelled;
    if (StateMachine* machine = Total()->Animator()) machine->SetInt(BaseParameters::TumbleID, repelled);
    if (auto* move = Manager()->FindAction<MoveAction>()) move->SetHeld(MoveAction::Hold::KnockBack, repelled);
}

void BeRepelledAction::FixedUpdateAction(float dt) {
    if (dt <= 0 || Total()->Extra()->IsMotorFrozen()) return;
    // The check for 0 also protects the division below, because a listener may have set the
    // distance to 0.
    if (progress_ >= 1 - 1e-4f || distance_ == 0) return Stop();

    const float next = std::min(progress_ + dt * meanSpeed / distance_, 1.f);
    // At 6 m and a `dt` of 0.02 s, progress first grows by 0.02 × 12 / 6 = 0.04. The share is then
    // 0.04 × 1.96 = 0.0784, so the step is 0.47 m.
    const float step = distance_ * (RepelledShare(next) - RepelledShare(progress_));
    // A crash returns before `progress_` advances, so a rebound keeps the remaining distance.
    if (impact_ && impact_->CrashAhead(direction_, step)) return Rebound(impact_->ImpactNormalDir);
    progress_ = next;
    DriveLevel(*Total()->motor, direction_ * (step / dt));
}

void BeRepelledAction::Rebound(Vec3 normal) {
    if (ReboundCount <= 0) return Stop();
    --ReboundCount;
    direction_ = glm::reflect(direction_, normal);
}

void BeRepelledAction::Stop() {
    Total()->motor->SetPush({});  // also ends the push after a freeze
    SetRepelled(false);
}

}  // namespace tallivar
