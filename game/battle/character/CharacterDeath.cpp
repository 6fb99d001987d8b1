// Death and revive of characters. Buffs, rules and skills depend on the order of the steps.
#include <cmath>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Routine.h"
#include "engine/core/time/Time.h"
#include "engine/core/time/Wait.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/SkeletonAnimatorForTallivar.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/common/ObjectLayers.h"

namespace tallivar {
namespace {

constexpr float deadAnimationCompleteTime = 0.999f;
constexpr float deadAnimationEnterTimeout = 1, deadAnimationTimeout = 10;
constexpr int deadLayerOrder = 9;

bool HasPlayedToTheEnd(const StateMachine& animator) {
    const StateInfo state = animator.Current();
    return std::isfinite(state.length) && !animator.IsInTransition() && state.normalisedTime >= deadAnimationCompleteTime;
}

// Characters that stay in their death until they are revived.
bool IsNeverRemoved(const EntityTagList& tags) { return tags.Mask() == MaskOf(EntityTag::BeBroken) || tags.Has(EntityTag::Eternal); }

}  // namespace

// Disables the skills meanwhile, because one may keep its owner alive for a last dash.
void CharacterTotalController::Eliminate() {
    if (!status) return;
    const bool hasSkills = skillManager && skillManager->Enable();
    if (hasSkills) skillManager->SetEnable(false);
    status->SetHP(0);
    if (hasSkills) skillManager->SetEnable(true);
}

void CharacterTotalController::HandleDeadStart() {
    if (deadStart_ || !IsDead()) return;

    const int death = ++deaths_;
    if (Animator() && Animator()->Current().tag != BaseParameters::IdleID) SkillStateBehaviour::OnSkillInterrupts(*this);
    onDeadAction1.Invoke(*this);
    if (death != deaths_) return;  // a listener has revived the character

    deadStart_ = true;
    if (extra) extra->StopFrozenFrame();
    if (StateMachine* animator = Animator()) animator->SetBool(BaseParameters::DiedID, true);
    if (!GetObject().IsActive() || IsNeverRemoved(entityTags)) return;
    // Uses a managed coroutine, so that a window that pauses the run also delays the end of the death.
    if (CoroutineManager* host = CoroutineManager::instance())
        host->StartManagedCoroutine(DeadAction(death), ManagedCoroutineGroup::Battle);
}

Routine CharacterTotalController::DeadAction(int death) {
    if (needDeadAnim && Animator()) {
        co_await NextFrame();
        double deadline = Time::Now() + deadAnimationEnterTimeout;
        while (Animator() && !Animator()->GetBool(BaseParameters::DiedStartID) && Time::Now() < deadline) co_await NextFrame();

        deadline = Time::Now() + deadAnimationTimeout;
        for (bool isOver = false; !isOver;) {
            isOver = !Animator() || Time::Now() >= deadline || HasPlayedToTheEnd(*Animator());
            co_await NextFrame();
        }
    }
    onDeadAction2Before.Invoke(*this);
    // Does nothing if the character was revived meanwhile. A later death has its own routine.
    if (death == deaths_) FinishDeath();
}

void CharacterTotalController::FinishDeath() {
    if (!IsDead()) {
        deadStart_ = false;
        return;
    }
    const int death = deaths_;
    onDeadAction2.Invoke(*this);
    if (IsMainPlayer() || death != deaths_) return;
    if (Collider* body = BodyCollider()) body->SetEnabled(false);
    RemoveTotalDic(*this);
    Despawn();
}

void CharacterTotalController::DeadHandle() {
    if (!layerHandle_) layerHandle_ = std::make_unique<AutoCoverLayerHandle>(GetObject(), deadLayerOrder);
    layerHandle_->Remove();  // avoids a second claim on the layer if the death state is entered twice
    layerHandle_->Add();
    layerHandle_->SetValue(Need<ChangeLayer>().deadLayer);
    status->isHide = true;
    battleObjectManager->CloseAllBodyCollider();
    if (actionManager) actionManager->enable = false;
    if (buffManager) buffManager->FinishBuff();
}

void CharacterTotalController::ReviveHandle(float rate) {
    const bool wasInitialized = isRuntimeInitialized_;
    EnsureRuntimeInitialized();

    EndLeftoversOfLastLife();
    ClearRevivePhysicsState();
    ResetReviveAnimatorState();
    deadStart_ = false;
    ++deaths_;
    StopAllRoutines();
    if (layerHandle_) layerHandle_->Remove();

    status->SetHP(status->MaxHP() * rate);
    status->isHide = false;
    battleObjectManager->OpenAllBodyCollider();
    if (actionManager) actionManager->enable = true;
    if (buffManager) buffManager->SetEnable(true);
    if (wasInitialized && skillManager) skillManager->ResetSkill();
    if (Collider* body = BodyCollider()) body->SetEnabled(true);
    RewindModelClip();
    if (const auto figure = skeletonAnimator.As<SkeletonAnimatorForTallivar>()) figure->ShowAtOnce();

    AddTotalDic(*this);
    onReviveAction1.Invoke(*this);
}

// Ends what the last life has left. A rebind doesn't leave the machine's states, and pooled characters aren't updated.
void CharacterTotalController::EndLeftoversOfLastLife() {
    battleObjectManager->CloseAllAttacks();
    extra->StopFrozenFrame();
    extra->StopTimeScale();
    if (customAnimator) customAnimator->StopColorFrame();
}

void CharacterTotalController::ClearRevivePhysicsState() {
    if (Motor()) return Motor()->ClearMotionState();
    if (auto* body = Get<tallivar::Body>(); body && !body->IsKinematic()) {
        body->SetVelocity({});
        body->SetSpin({});
    }
}

void CharacterTotalController::ResetReviveAnimatorState() {
    StateMachine* animator = Animator();
    if (!animator) return;
    animator->Rebind();
    if (defaultGround) {
        animator->SetBool(BaseParameters::GroundID, true);
        animator->SetBool(BaseParameters::FarGroundID, true);
    }
    // The rebind has reset this value too, and otherwise only changes of an attribute set it.
    if (castProjectileManager) animator->SetFloat(BaseParameters::AttackSpeedID, castProjectileManager->AnimSpeed());
    animator->Update(0);
    ClearRevivePhysicsState();
}

}  // namespace tallivar
