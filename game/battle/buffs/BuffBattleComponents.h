// Components that give buffs on contact: one for the volume that hits, and one for the body that is hit.
#pragma once

#include "game/battle/hit/volumes/IntervalBattleComponentBase.h"

namespace tallivar {

class BaseEnhanceTemplate;
class BuffEntity;

// Gives a buff to characters that its volume touches, with a certain chance and at most once per interval.
class AddBuffBattleComponent final : public IntervalBattleComponentBase {
public:
    static void Describe(Fields<AddBuffBattleComponent>& f);

    int buffID = 0, layers = 1;
    int baseHitRate = 100;   // chance in percent that the buff is added, to which the attacker's `EffectHitAddRate` is added
    int coverEnhanceID = 0;  // id of the enhancement that counts as the buff's source, unless a projectile adds the buff; 0 for none

    void BuffDispose(BattleObjectTrigger& other);

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(BattleObjectTrigger& other) override { BuffDispose(other); }

private:
    BaseEnhanceTemplate* Source() const;
};

// Allows a character's hurt body to receive buffs on contact.
class BeBuffedBattleComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<BeBuffedBattleComponent>& f);

    bool isInvincible = false, blockControlBuff = false;
    bool CanBlockControlBuff() const { return isInvincible || blockControlBuff; }
    bool CanBlockEnemyDebuff() const { return isInvincible; }
    bool Refuses(int buffID) const;

    // Adds the buff to the body's character and returns it. Returns null if the character doesn't get it, for example because it is
    // invincible.
    BuffEntity* BuffDispose(const AddBuffBattleComponent& addBuff, BaseEnhanceTemplate* fromEnhance);
};

}  // namespace tallivar
