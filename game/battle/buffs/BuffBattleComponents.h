// Buffs by contact: one component on the volume that hits, one on the body that is hit.
#pragma once

#include "game/battle/hit/volumes/IntervalBattleComponentBase.h"

namespace tallivar {

class BaseEnhanceTemplate;
class BuffEntity;

// Gives a buff to whom its volume touches, by chance and at most once in its interval.
class AddBuffBattleComponent final : public IntervalBattleComponentBase {
public:
    static void Describe(Fields<AddBuffBattleComponent>& f);

    int buffID = 0, layers = 1;
    int baseHitRate = 100;   // percent; the attacker's `EffectHitAddRate` is added
    int coverEnhanceID = 0;  // the buff's source where there is no projectile to name one; 0 is none

    void BuffDispose(BattleObjectTrigger& other);

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(BattleObjectTrigger& other) override { BuffDispose(other); }

private:
    BaseEnhanceTemplate* Source() const;
};

// Lets a hurt body take buffs.
class BeBuffedBattleComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<BeBuffedBattleComponent>& f);

    bool isInvincible = false, blockControlBuff = false;
    bool CanBlockControlBuff() const { return isInvincible || blockControlBuff; }
    bool CanBlockEnemyDebuff() const { return isInvincible; }
    bool Refuses(int buffID) const;

    // Answers the buff, or null if it was refused.
    BuffEntity* BuffDispose(const AddBuffBattleComponent& addBuff, BaseEnhanceTemplate* fromEnhance);
};

}  // namespace tallivar
