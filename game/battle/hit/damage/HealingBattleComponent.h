#pragma once

#include "game/battle/hit/damage/BeHealedInfo.h"
#include "game/battle/hit/volumes/IntervalBattleComponentBase.h"

namespace tallivar {

class BattleObjectManager;

// Heals whom its volume touches, once an interval; or, with a range, all within it whenever its window opens.
class HealingBattleComponent final : public IntervalBattleComponentBase {
public:
    static void Describe(Fields<HealingBattleComponent>& f);

    float healValue = 0;
    float healRate = 0;  // a share of the target's maximum health, on top
    float range = 0;

    void ManualHeal(BeHealedBattleComponent& body);

    void Reset() override;
    void Close() override;
    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(BattleObjectTrigger& other) override;

private:
    void HealAllInRange();

    Ref<BattleObjectManager> toldOfStart_;
};

// Lets a hurt body be healed by volumes, invincible or not.
class BeHealedBattleComponent final : public BattleComponentBase {
public:
    // The target's side of a heal.
    void BeHealed(BeHealedInfo& info);
};

}  // namespace tallivar
