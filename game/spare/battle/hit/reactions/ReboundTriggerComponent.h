#pragma once

#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// Lets the moving object above it bounce off walls. The volume must have the tags of the walls as valid tags.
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
