#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "game/config/enums/RunKinds.h"

namespace tallivar {

class BeDamagedBattleComponent;
class CharacterTotalController;
class DamageBattleComponent;

enum class HurtType {
    BeHurt,      // the target flinches and is pushed
    SuperArmor,  // the target loses health, but doesn't flinch
    SAHasPush,   // like `SuperArmor`, but the target is also pushed
    NoHurt,
    Dodged,
};
ENUM_NAMES(HurtType, BeHurt, SuperArmor, SAHasPush, NoHurt, Dodged);

// The damage of a hit, and the steps of its calculation.
struct DamageInfo {
    // The damage before the target's defence. SetExpectDamage sets the damage after it
    float CurrentDamage() const { return currentDamage_; }
    void SetCurrentDamage(float damage) { currentDamage_ = damage; }
    void SetExpectDamage(float damage) {
        expectDamage_ = damage;
        SetDamageRate(damageRate_);
    }

    // The factor for the damage after defence. Setting it calculates the final damage again, even after CoverFinalDamage
    float DamageRate() const { return damageRate_; }
    void SetDamageRate(float rate) {
        damageRate_ = rate;
        finalDamage_ = expectDamage_ * rate;
    }
    float FinalDamage() const { return finalDamage_; }
    void CoverFinalDamage(float damage) { finalDamage_ = damage; }

private:
    float currentDamage_ = 0, expectDamage_ = 0, damageRate_ = 1, finalDamage_ = 0;
};

// The data of a hit. Listeners get a reference that is only valid during the call. Those of the events before the health changes can modify
// the data.
struct BeHurtInfo {
    bool IsCrit() const { return showType == ShowType::CritAmend; }
    // Returns whether the hit was neither blocked nor dodged.
    bool Landed() const { return type != HurtType::NoHurt && type != HurtType::Dodged; }
    // The damage of the hit, including the part that exceeds the target's health.
    float TotalValue() const { return oriHp - expectHP + extraDamage; }

    // Attacker and target. Both characters are set when the hit starts, and stay valid if a listener removes the projectile
    Ref<DamageBattleComponent> damage;
    Ref<BeDamagedBattleComponent> beDamaged;
    Ref<CharacterTotalController> attacker, target;

    DamageInfo damageInfo;
    HurtType type = HurtType::BeHurt;
    ShowType showType = ShowType::Normal;
    int beDamagedExtraFrame = 0;  // additional time for the hit-stop of the target, in 1/64 s

    Vec3 damagePos;        // the point of the hurt body's bounds that is nearest to the attack volume
    Vec3 damageDir;        // vector from the hurt body to the attack volume
    Vec3 hitDir;           // horizontal direction of the hit, of length 1
    float oriDirFlip = 1;  // side that the target faced when it was hit: 1 is right, -1 left

    // The target's health before and after the hit, and the damage that exceeded its health. The last two are set when the health is
    // changed
    float oriHp = 0, expectHP = 0, extraDamage = 0;
    // Whether this hit has reduced the target's health to 0.
    bool killed = false;
};

}  // namespace tallivar
