#pragma once

#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// Lets a moving object bounce off walls: this component's object, or its nearest parent with a `GravityMotor`. The volume to which the
// component belongs must have the tags of the walls as valid tags.
class ReboundTriggerComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<ReboundTriggerComponent>& f);

    int maxReboundTimes = 1;
    int currentLessReboundTimes = 0;  // remaining bounces

    void Reset() override { currentLessReboundTimes = maxReboundTimes; }
    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

}  // namespace tallivar
