#pragma once

#include <functional>

#include "engine/core/Event.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// Takes what enters its volume, if that can be taken.
class AccessBattleComponent final : public BattleComponentBase {
public:
    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

// On the volume of something that can be taken.
class BeAccessedBattleComponent final : public BattleComponentBase {
public:
    Event<AccessBattleComponent&> onBeAccessedAction;
    // Called after the event, by the owner of the thing.
    std::function<void(BeAccessedBattleComponent&)> beAccessedHandle;

    void BeAccessed(AccessBattleComponent& accessor);
};

}  // namespace tallivar
