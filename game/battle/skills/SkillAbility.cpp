/*
 * Implements what skills share: the cooldown, the events around a release, the skill entity, the
 * protection of the owner and the slowing of enemies. Init sets `total`, on which nearly
 * everything else depends, and Remove undoes lasting effects before it resets `total`. In between,
 * a use runs from PrepareSkill through ReleaseEnterWithEvent and ReleaseExitWithStateRestore to
 * AnimExit. Two private flags record which protections are on, so that Remove can end them if the
 * skill is taken away in the middle of a use.
 */
#include "game/battle/skills/SkillAbility.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/physics/Physics.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/actions/HurtBodies.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/battle/skills/SkillDataBase.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Lists.h"
#include "game/common/Marks.h"
#include "game/world/loaders/SkillEntityLoadManager.h"

namespace tallivar {

void SkillAbility::Describe(Fields<SkillAbility>& f) {
    f("skillID", &SkillAbility::skillID);
    f("baseData", &SkillAbility::baseData);
    f("skillDisable", &SkillAbility::skillDisable);
    f("hasCD", &SkillAbility::hasCD);
    f("cdType", &SkillAbility::cdType);
    f("skillCD", &SkillAbility::skillCD);
    f("useEntity", &SkillAbility::useEntity);
    f("entityID", &SkillAbility::entityID).Mark(SkillEntityId);
    f("isInvincible", &SkillAbility::isInvincible);
    f("blockControlBuffOnRelease", &SkillAbility::blockControlBuffOnRelease);
    f("isTimeScaleEnemy", &SkillAbility::isTimeScaleEnemy);
    f("timeScaleRadius", &SkillAbility::timeScaleRadius);
    f("timeScale", &SkillAbility::timeScale);
}

void SkillAbility::Init(CharacterTotalController& owner) {
    total = owner;
    // The cooldown starts out as finished, so a new or revived character can use the skill at
    // once.
    if (hasCD) currentCDTime = skillCD.FinalValue();
    if (useEntity && !entityID.empty()) SkillEntityLoadManager::instance()->RegisterDemandAsset(entityID, this);
}

// `total` is reset only after the protections have ended, because both calls need it to reach the
// character's bodies and buffs.
void SkillAbility::Remove() {
    SetBlocksControlBuffs(false);
    if (isInInvincible_) OutInvincible();
    ClearSkillEntity();
    total = nullptr;
    phase_ = Phase::None;
    driver_ = nullptr;
    skillTrigger1 = nullptr;
}

void SkillAbility::OnDestroyed() {
    SetBlocksControlBuffs(false);
    // Only takes back an entity that still belongs to this ability. The qualified call bypasses
    // overrides of ClearSkillEntity.
    if (skillEntity && skillEntity->ability == this) SkillAbility::ClearSkillEntity();
}

// ---- Cooldown

bool SkillAbility::CheckSkill() { return !skillDisable && (!hasCD || currentCDTime >= skillCD.FinalValue()); }

void SkillAbility::CDUpdate(float dt) {
    // The limit is read anew each time. With a `skillCD` of 3 and steps of 0.1, a time of 2.95
    // becomes 3.05 and stays there; if `skillCD` then rises to 4, counting goes on from 3.05.
    if (hasCD && currentCDTime < skillCD.FinalValue()) currentCDTime += dt;
}

void SkillAbility::RestartCDIn(CDStartType step) {
    if (hasCD && cdType == step) currentCDTime = 0;
}

// ---- Steps

void SkillAbility::PrepareOwnerAndEnemies(const SkillArgs& args, DamageExtra* impulseExtra) {
    if (impulseExtra) impulseExtra->Impulse(total->Position());
    if (isInvincible) InInvincible();
    // Needs the length of the state as the duration, so a skill prepared by ReleaseAtOnce, which
    // passes no state, doesn't slow anyone.
    if (isTimeScaleEnemy && args.state) FrozenEnemy(GetRangeTotal(), args.state.length);
}

void SkillAbility::ReleaseEnterWithEvent(const SkillArgs& args) {
    // Comes first, so that the listeners and ReleaseEnter already run with control buffs blocked.
    if (blockControlBuffOnRelease) SetBlocksControlBuffs(true);
    OnSkillRelease.Raise(args);
    ReleaseEnter(args);
    if (RaisesReleaseEnter()) onReleaseEnter.Raise();
}

void SkillAbility::ReleaseExitWithStateRestore(const SkillArgs& args) {
    ReleaseExit(args);
    // Lifted after ReleaseExit but before the event, so listeners of `onReleaseExit` see the
    // character without this skill's block.
    SetBlocksControlBuffs(false);
    onReleaseExit.Raise();
}

void SkillAbility::ReleaseAtOnce(const SkillArgs& args) {
    // If the preparation fails, neither the events nor the cooldown steps of the release happen.
    // AnimExit isn't part of this path.
    if (!PrepareSkill({})) return;
    ReleaseEnterWithEvent(args);
    ReleaseExitWithStateRestore({});
}

void SkillAbility::AnimExit(const SkillArgs& args) {
    // The manager keeps its records by the hash of the parameter that started the skill, so the
    // tag of the state has to be the same name.
    if (total && total->skillManager) total->skillManager->RemoveSkillInRelease(args.state.tag);
}

AttackStateBehaviour* SkillAbility::GetAttackState(const SkillArgs& args) {
    if (!args.machine || !args.state) return nullptr;
    const MachineLayerPlan& layer = args.machine->Controller()->layers.at(args.layer);
    // A state lists its behaviours as indexes into the machine's common list. The first attack
    // behaviour found is returned.
    for (const int behaviour : layer.states.at(layer.Find(args.state.path)).behaviours) {
        if (auto* attack = RememberedCast<AttackStateBehaviour>(*args.machine->AllBehaviours()[behaviour])) return attack;
    }
    return nullptr;
}

// ---- Skill entity

SkillEntityBase* SkillAbility::SkillEntityInit() {
    // An entity is only used again if it is active, still belongs to this ability and isn't
    // releasing. Otherwise a second preparation would leave the first, unused entity behind.
    const bool isUnreleased = skillEntity && skillEntity->IsActive() && skillEntity->ability == this && !skillEntity->Releasing();
    if (!isUnreleased) skillEntity = SkillEntityLoadManager::CreateAssetSkillEntity(EntityID(), this);
    if (!skillEntity) return nullptr;
    skillEntity->Init(this, true);
    // If the character returns to its pool, its state isn't left, so AnimExit isn't called. This listener is removed together with the
    // entity.
    if (total) {
        total->onDespawn.Add(skillEntity.Get(), [self = Ref(this)] {
            // The listener belongs to the entity, not to the ability, so the ability may be gone
            // by the time it is called.
            if (self) self->ClearSkillEntity();
        });
    }
    return skillEntity.Get();
}

void SkillAbility::ClearSkillEntity() {
    // The member is emptied before RecoverAsset runs, so a nested call finds nothing to return. An
    // entity that is already releasing is left alone, and the member keeps referring to it.
    if (skillEntity && !skillEntity->Releasing()) std::exchange(skillEntity, nullptr)->RecoverAsset();
}

// ---- Protection of the owner

void SkillAbility::InInvincible() {
    isInInvincible_ = true;
    TakeHurtBodies(*total);
    if (total->buffManager) total->buffManager->SetEnable(false);
}

void SkillAbility::OutInvincible() {
    isInInvincible_ = false;
    // After a death the hurt bodies and the buffs stay off, but the flag above is cleared all the
    // same.
    if (!total || total->IsDead()) return;
    GiveBackHurtBodies(*total);
    if (total->buffManager) total->buffManager->SetEnable(true);
}

void SkillAbility::SetBlocksControlBuffs(bool blocks) {
    // A call that doesn't change the flag does nothing. That lets the exit, Remove and OnDestroyed
    // all pass false without closing a block that this skill didn't open.
    if (std::exchange(blocksControlBuffs_, blocks) == blocks || !total || !total->battleObjectManager) return;
    BattleObjectManager& hub = *total->battleObjectManager;
    blocks ? hub.OpenAllBodyBlockControlBuff() : hub.CloseAllBodyBlockControlBuff();
}

// ---- Slowing down enemies

std::vector<Ref<CharacterTotalController>> SkillAbility::GetRangeTotal() const {
    Scratch<Collider*> colliders;
    Physics::OverlapAll(PlacedShape::Sphere(total->Position(), timeScaleRadius), *colliders);
    std::vector<Ref<CharacterTotalController>> units;
    for (const Collider* collider : colliders) {
        auto* unit = collider->Get<CharacterTotalController>();
        // The owner's `attackList` decides who counts as an enemy. Colliders that don't belong to
        // a character are skipped.
        if (unit && unit->entityTags.HasAny(total->status->attackList)) AddCE(units, unit);
    }
    return units;
}

void SkillAbility::FrozenEnemy(const std::vector<Ref<CharacterTotalController>>& units, float time) const {
    for (const Ref<CharacterTotalController>& unit : units) {
        if (unit && unit->Extra()) unit->Extra()->TimeScale(time, timeScale);
    }
}

}  // namespace tallivar
