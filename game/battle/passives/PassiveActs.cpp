/*
 * Carries out the common effects of passive skills: releasing skill entities, changing a hit,
 * judging its side, and starting states or splits. The release functions all end in
 * `ReleaseEntities`, which also hands a stored enhancement to each entity through
 * `BeforeAbilityAction`. The functions that take a `BeHurtInfo` change or read that hit in place.
 */
#include "game/battle/passives/PassiveActs.h"

#include "engine/assets/Template.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/actions/conditions/DivisionAction.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/RandomValues.h"
#include "game/common/Transforms.h"

namespace tallivar {
namespace {

// Gives the sideways part of the blow, in the target's local space if it has a motor. `hit.target`
// must not be null; both callers test it first.
float SideOfBlow(const BeHurtInfo& hit) {
    const GravityMotor* motor = hit.target->Motor();
    return (motor ? motor->TransToLocalDir(hit.damageDir) : hit.damageDir).x;
}

}  // namespace

void EnhanceFed::BeforeAbilityAction(SkillAbility& skill) {
    // Entities that don't implement the interface are skipped, and so is a null entity.
    if (auto* wanting = dynamic_cast<IEntityEnhanceAssociation*>(skill.skillEntity.Get())) wanting->GetEnhanceInfo(currentEnhance_.Get());
}

void EnhanceFed::AddEnhance(BaseEnhanceTemplate* enhance) {
    currentEnhance_ = enhance;
    // A null enhancement clears the stored one, but the skill keeps the last value it took.
    if (enhance) TakeEnhanceValue(enhance->CurrentValue());
}

void ReleaseEntities(SkillAbility& ability, int count, FunctionRef<Vec3(int)> place, Armed armed) {
    // The owner is tested before each entity, because releasing one may have effects that leave
    // the skill without an owner. A count of zero or less releases nothing.
    for (int index = 0; index < count && ability.total; ++index) {
        SkillEntityBase* entity = ability.SkillEntityInit();
        if (!entity) return;
        // Arming, placing and passing on the enhancement all come before `ReleaseEnter`, so the
        // entity starts with its targets, position and enhancement set.
        if (armed == Armed::Yes) entity->Arm(ability.total.Get());
        SetPosition(entity->GetObject(), place(index));
        if (auto* fed = dynamic_cast<IEnhanceAssociation*>(&ability)) fed->BeforeAbilityAction(ability);
        entity->ReleaseEnter();
    }
}

void ReleaseEntity(SkillAbility& ability, Vec3 place, Armed armed) {
    const auto there = [&](int) { return place; };
    ReleaseEntities(ability, 1, there, armed);
}

void ReleaseEntitiesAtOwner(SkillAbility& ability, int count) {
    // The position is read again for each entity, so a moving owner is followed.
    ReleaseEntities(ability, count, [&](int) { return ability.total->Position(); });
}

Vec3 CentreOfHitBody(const BeHurtInfo& hit) {
    // Falls back to the position of the damage if the hit has no hurt body, battle object or
    // collider.
    const Collider* body = hit.beDamaged && hit.beDamaged->battleObject ? hit.beDamaged->battleObject->GetCollier() : nullptr;
    return body ? body->WorldBounds().Centre() : hit.damagePos;
}

// The direction is horizontal and has length 1. For example, x = 0.3 and z = 0.4 become (0.6, 0,
// 0.8).
Vec3 ScatterDirection() {
    const float x = Range(-1.f, 1.f), z = Range(-1.f, 1.f);
    return Normalised(Vec3(x, 0, z));
}

void ReleaseOwnSkill(CharacterTotalController& owner, std::string_view skillID, CharacterTotalController* target) {
    SkillAbility* skill = owner.skillManager ? owner.skillManager->FindSkillAbilty(skillID) : nullptr;
    if (skill && skill->CheckSkill()) skill->ReleaseAtOnce({.target = target});
}

SkillAbility& CopyAbilityFor(CharacterTotalController& owner, const Template& ability) {
    return ability.Copy(&owner.skillManager->GetObject()).Need<SkillAbility>();
}

// Rates add up instead of multiplying: two calls with 0.03 raise a rate of 1 to 1.06.
void AddToRate(BeHurtInfo& hit, float rate) { hit.damageInfo.SetDamageRate(hit.damageInfo.DamageRate() + rate); }

void ForceCrit(BeHurtInfo& hit) {
    // Without an attacker or its status the rate stays as it is, and only the way the hit is shown
    // changes.
    if (hit.attacker && hit.attacker->status) AddToRate(hit, hit.attacker->status->CRIT());
    hit.showType = ShowType::CritAmend;
}

// Only the sign tells the side. The size varies with the direction of the blow.
float GetAttackDir(const BeHurtInfo& hit) { return hit.beDamaged && hit.target ? SideOfBlow(hit) * hit.target->Facing() : 1; }
float GetAttackDirWithOriDir(const BeHurtInfo& hit) { return hit.beDamaged && hit.target ? SideOfBlow(hit) * hit.oriDirFlip : 1; }

void EnterPassiveState(const CharacterTotalController* total, PassiveStateType state, float seconds, bool freezeMotor) {
    if (auto* action = ActionOf<PassiveStateAction>(total)) action->EnterState(state, seconds, true, freezeMotor);
}

void Divide(const CharacterTotalController* total, DamageBattleComponent* damage) {
    auto* division = ActionOf<DivisionAction>(total);
    // `Division` is called before `damage` is tested, so the creature splits even if there is no
    // damage component to inform.
    if (!division || !division->Division() || !damage) return;
    for (const Ref<DivisionAction>& made : division->divisionList) {
        // Registering the copy starts its interval, so the volume that caused the split can't
        // affect it again at once.
        if (CharacterTotalController* copy = made ? made->Total() : nullptr) damage->AddBeBattleTotal(FirstHurtBody(*copy), copy);
    }
}

// For example, 0.125 becomes 12 percent, and a chance below 0.01 becomes 0.
bool RollPercent(float chance) { return Roll(static_cast<int>(chance * 100), 0, 100); }

}  // namespace tallivar
