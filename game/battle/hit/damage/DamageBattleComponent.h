#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/NumType.h"
#include "game/battle/hit/damage/ProjectileTag.h"
#include "game/battle/hit/volumes/IntervalBattleComponentBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

class BaseEnhanceTemplate;
class BattleObjectManager;
class CharacterStatus;
class DamageExtra;

// Damages targets that touch the volume. The damage depends on the attack value of the character that handles the volume.
class DamageBattleComponent : public IntervalBattleComponentBase {
public:
    static void Describe(Fields<DamageBattleComponent>& f);

    // Amount of damage
    FloatNumeric attackRate{1};
    FloatNumeric extraHPRate{1};  // damage factor against shields
    bool useSpecialAttack = false;
    bool isCritable = false, fixedCriticle = false;
    bool canAmend = true;  // if false, there are no critical hits, and the attacker's listeners can't change the hit
    // Multiplies `attackRate` until the projectile is removed. Calls accumulate: 1.5 twice is 2.25.
    void MultiplyRate(float factor) { SetRateFactor(RateFactor() * factor); }
    // Sets the damage that is dealt with the handler's current attack value.
    virtual void SetDamageValue(float value);
    // Another factor for the damage, from the owner's `bulletDamageUp`.
    float bulletRate = 1;

    // Flinch and push. The part of `hitRate` above the target's `superArmor` is the duration of the flinch in seconds
    float hitRate = 0;
    Vec3 pushDir;  // in metres: x in the direction of the hit, z across it
    FloatNumeric pushRate{1};
    bool playerBeDamageImpulse = false;  // whether the hero's hurt timeline plays

    // Kinds of damage. `tags` are initialised with `extraTags`, and get those of the projectile too
    std::vector<ProjectileTag> extraTags, tags;
    bool HasTag(ProjectileTag tag) const;
    void AddTag(ProjectileTag tag);
    NumType numType = NumType::none;
    int damageDetailID = -1;  // entry in the run's statistics
    bool IsProjectileBattleComponent() const { return static_cast<bool>(projectileBase); }

    // The feedback of the hit: the first one at or below this object, or null.
    Ref<DamageExtra> damageExtra;

    // Raised after each hit that wasn't blocked or dodged. onKill is raised last, after a hit that killed
    Event<BeDamagedBattleComponent&, BeHurtInfo&> onAttackOver;
    Event<BeHurtInfo&> onKill;

    // Deals a hit, regardless of the interval. On a dead target or without a handler it returns `NoHurt` and raises no events.
    BeHurtInfo ManualDamage(BeDamagedBattleComponent& body, CharacterTotalController& target, BaseEnhanceTemplate* fromEnhance = nullptr);
    // Deals the hit to the target's first hurt body.
    BeHurtInfo ManualDamage(CharacterTotalController& target, BaseEnhanceTemplate* fromEnhance = nullptr);

    // Damage before defence, and the strength that is compared with `superArmor`. Called by the hurt body
    virtual float CurrentDamage(const CharacterStatus& attacker) const;
    virtual float HitForce(const CharacterStatus& attacker) const;

    void Init(BattleObjectTrigger& trigger) override;
    void Reset() override;
    void Close() override;
    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(BattleObjectTrigger& other) override;
    void ClearRuntimeState() override;

private:
    float AttackOf(const CharacterStatus& status, float rate) const;
    float RateFactor() const { return rateFactor_.rate; }
    void SetRateFactor(float factor);
    static void DamageCheck(BeHurtInfo& info);

    FloatModifierFinalMulti rateFactor_;
    Ref<BattleObjectManager> toldOfStart_;
};

// Deals a fixed amount of damage, independent of the attack value.
class ValueDamageBattleComponent final : public DamageBattleComponent {
public:
    static void Describe(Fields<ValueDamageBattleComponent>& f);

    float damageValue = 0;
    float hitValue = 0;  // replaces the attacker's value

    void SetDamageValue(float value) override { damageValue = value; }
    float CurrentDamage(const CharacterStatus& attacker) const override;
    float HitForce(const CharacterStatus& attacker) const override;
};

}  // namespace tallivar
