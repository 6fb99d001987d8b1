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

// Damages whom its volume touches, by the attack value of the character that handles the volume.
class DamageBattleComponent : public IntervalBattleComponentBase {
public:
    static void Describe(Fields<DamageBattleComponent>& f);

    // How much
    FloatNumeric attackRate{1};
    FloatNumeric extraHPRate{1};  // against shields
    bool useSpecialAttack = false;
    bool isCritable = false, fixedCriticle = false;
    bool canAmend = true;  // else there is no crit, and the attacker's amend listeners aren't asked
    // Multiplies `attackRate` for the rest of the projectile's life: 1.5 twice is 2.25.
    void MultiplyRate(float factor) { SetRateFactor(RateFactor() * factor); }
    // Makes it deal that much with the handler's present attack value.
    virtual void SetDamageValue(float value);
    // On top of everything else: the share of the owner's `bulletDamageUp`.
    float bulletRate = 1;

    // How hard. `hitRate` beyond the target's `superArmor` is the flinch, in seconds
    float hitRate = 0;
    Vec3 pushDir;  // metres: x along the blow, z across it
    FloatNumeric pushRate{1};
    bool playerBeDamageImpulse = false;  // a blow that the hero's hurt timeline reacts to

    // What kind. `tags` begin as `extraTags`, plus those of its projectile
    std::vector<ProjectileTag> extraTags, tags;
    bool HasTag(ProjectileTag tag) const;
    void AddTag(ProjectileTag tag);
    NumType numType = NumType::none;
    int damageDetailID = -1;  // what the run's statistics book it under
    bool IsProjectileBattleComponent() const { return static_cast<bool>(projectileBase); }

    // Its feedback: the first on its object or below it, if any.
    Ref<DamageExtra> damageExtra;

    // After each hit that was neither blocked nor dodged; and, last of all, after one that killed
    Event<BeDamagedBattleComponent&, BeHurtInfo&> onAttackOver;
    Event<BeHurtInfo&> onKill;

    // One whole hit, whatever the interval says. On a dead target, or without a handler, it answers `NoHurt` and raises nothing.
    BeHurtInfo ManualDamage(BeDamagedBattleComponent& body, CharacterTotalController& target, BaseEnhanceTemplate* fromEnhance = nullptr);
    // The same on the target's first hurt body.
    BeHurtInfo ManualDamage(CharacterTotalController& target, BaseEnhanceTemplate* fromEnhance = nullptr);

    // What the hurt side asks of it: the damage before defence, and the force that is held against `superArmor`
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

// Deals a fixed amount instead of a share of the attack value.
class ValueDamageBattleComponent final : public DamageBattleComponent {
public:
    static void Describe(Fields<ValueDamageBattleComponent>& f);

    float damageValue = 0;
    float hitValue = 0;  // in place of the attacker's

    void SetDamageValue(float value) override { damageValue = value; }
    float CurrentDamage(const CharacterStatus& attacker) const override;
    float HitForce(const CharacterStatus& attacker) const override;
};

}  // namespace tallivar
