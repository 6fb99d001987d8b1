#pragma once

#include "game/battle/hit/damage/BeHealedInfo.h"
#include "game/battle/hit/volumes/IntervalBattleComponentBase.h"

namespace tallivar {

class BattleObjectManager;

// Heals targets that touch the volume, once per interval. With a `range` above 0 it instead heals all targets within it, each time that the
// volume is enabled.
class HealingBattleComponent final : public IntervalBattleComponentBase {
public:
    static void Describe(Fields<HealingBattleComponent>& f);

    float healValue = 0;
    float healRate = 0;  // fraction of the target's maximum health that is healed in addition to `healValue`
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

// Lets a hurt body be healed by volumes, even if it is invincible.
class BeHealedBattleComponent final : public BattleComponentBase {
public:
    // Heals the character to which this hurt body belongs.
    void BeHealed(BeHealedInfo& info);
};

}  // namespace tallivar
