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
    SuperArmor,  // it only loses health
    SAHasPush,   // it loses health and is pushed
    NoHurt,
    Dodged,
};
ENUM_NAMES(HurtType, BeHurt, SuperArmor, SAHasPush, NoHurt, Dodged);

// The sums of one hit.
struct DamageInfo {
    // The attacker's damage, before the target's defence; and after it
    float CurrentDamage() const { return currentDamage_; }
    void SetCurrentDamage(float damage) { currentDamage_ = damage; }
    float ExpectDamage() const { return expectDamage_; }
    void SetExpectDamage(float damage) {
        expectDamage_ = damage;
        SetDamageRate(damageRate_);
    }

    // Setting the rate makes the final damage the expected damage times the rate, also after a cover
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

// The record of one hit. Listeners get a reference that lasts for their call, and those of the amend stages change it in place.
struct BeHurtInfo {
    bool IsCrit() const { return showType == ShowType::CritAmend; }
    // Neither blocked nor dodged.
    bool Landed() const { return type != HurtType::NoHurt && type != HurtType::Dodged; }
    // The damage, including what went beyond the target's health.
    float TotalValue() const { return oriHp - expectHP + extraDamage; }

    // Who hit whom. The two characters handled the volumes when the hit began, and stay even if a listener clears the projectile
    Ref<DamageBattleComponent> damage;
    Ref<BeDamagedBattleComponent> beDamaged;
    Ref<CharacterTotalController> attacker, target;

    DamageInfo damageInfo;
    HurtType type = HurtType::BeHurt;
    ShowType showType = ShowType::Normal;
    int beDamagedExtraFrame = 0;  // added to the target's hit-stop

    Vec3 damagePos;        // the point of the body's bounds that is nearest to the volume
    Vec3 damageDir;        // the volume's position minus the body's
    Vec3 hitDir;           // the way the blow goes: flat, of length 1
    float oriDirFlip = 1;  // the side that the target faced: 1 is right, -1 left

    // The target's health before and after, and the damage beyond it. The last two are known once health is written
    float oriHp = 0, expectHP = 0, extraDamage = 0;
    // This hit took the target from above 0 to 0.
    bool killed = false;
};

}  // namespace tallivar
