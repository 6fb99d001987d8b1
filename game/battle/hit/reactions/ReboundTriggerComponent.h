#pragma once

#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// Lets the body that its volume is part of bounce off walls. The volume must be valid for their tags.
class ReboundTriggerComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<ReboundTriggerComponent>& f);

    int maxReboundTimes = 1;
    int currentLessReboundTimes = 0;  // those that remain

    void Reset() override { currentLessReboundTimes = maxReboundTimes; }
    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

}  // namespace tallivar
