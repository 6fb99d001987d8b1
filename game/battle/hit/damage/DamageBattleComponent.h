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

// Damages targets that touch the volume. The damage depends on the attack value of the character that is credited with the volume's hits.
class DamageBattleComponent : public IntervalBattleComponentBase {
public:
    static void Describe(Fields<DamageBattleComponent>& f);

    // The damage as a factor of the attacker's attack value
    FloatNumeric attackRate{1};
    FloatNumeric extraHPRate{1};  // damage factor against shields
    bool useSpecialAttack = false;
    bool isCritable = false, fixedCriticle = false;
    bool canAmend = true;  // if false, there are no critical hits, and listeners of the attacker can't change the hit
    // Multiplies the damage. Calls accumulate: 1.5 twice is 2.25. For a volume of a projectile, this ends when the projectile is removed.
    void MultiplyRate(float factor) { SetRateFactor(RateFactor() * factor); }
    // Sets `attackRate` so that the damage has this value, based on the attacker's current attack value.
    virtual void SetDamageValue(float value);
    // A damage factor for projectiles, calculated from the attribute `bulletDamageUp` of their owner.
    float bulletRate = 1;

    // A factor for the strength of the hit. The more that strength exceeds the target's `superArmor`, the longer the target flinches
    float hitRate = 0;
    Vec3 pushDir;  // push in metres: x in the direction of the hit, z to the left of it
    FloatNumeric pushRate{1};
    bool playerBeDamageImpulse = false;  // whether the timeline `PlayerBeDamaged` plays when the hero is hit

    // The kinds of this damage, which rules can check. `tags` starts with `extraTags` and those of the projectile
    std::vector<ProjectileTag> extraTags, tags;
    bool HasTag(ProjectileTag tag) const;
    void AddTag(ProjectileTag tag);
    NumType numType = NumType::none;
    int damageDetailID = -1;  // id under which the run's statistics count the damage
    bool IsProjectileBattleComponent() const { return static_cast<bool>(projectileBase); }

    // The sounds and effects of a hit: the first such component at or below this object, or null.
    Ref<DamageExtra> damageExtra;

    // onAttackOver is raised after each hit that wasn't blocked or dodged. onKill is raised after a hit that killed, when all other events
    // of the hit are over
    Event<BeDamagedBattleComponent&, BeHurtInfo&> onAttackOver;
    Event<BeHurtInfo&> onKill;

    // Hits a target, even if less than the interval has passed since its last hit. If the target is dead or there is no attacker, the
    // result is `NoHurt` and no events are raised.
    BeHurtInfo ManualDamage(BeDamagedBattleComponent& body, CharacterTotalController& target, BaseEnhanceTemplate* fromEnhance = nullptr);
    // Hits the first hurt body of the target, even if less than the interval has passed since the target's last hit.
    BeHurtInfo ManualDamage(CharacterTotalController& target, BaseEnhanceTemplate* fromEnhance = nullptr);

    // The damage before the target's defence, and the force that is compared with the target's `superArmor`. Called by the hurt body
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
    float hitValue = 0;  // used instead of the attacker's own `hitValue`, even if it is 0; a higher value makes targets flinch longer

    void SetDamageValue(float value) override { damageValue = value; }
    float CurrentDamage(const CharacterStatus& attacker) const override;
    float HitForce(const CharacterStatus& attacker) const override;
};

}  // namespace tallivar
