#pragma once

#include <functional>

#include "engine/core/Event.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// Picks up objects that enter the volume, if they have a BeAccessedBattleComponent.
class AccessBattleComponent final : public BattleComponentBase {
public:
    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

// Makes the object of a volume available for picking up.
class BeAccessedBattleComponent final : public BattleComponentBase {
public:
    Event<AccessBattleComponent&> onBeAccessedAction;
    // Called when the object is picked up, after `onBeAccessedAction`. Set by the owner of the object.
    std::function<void(BeAccessedBattleComponent&)> beAccessedHandle;

    void BeAccessed(AccessBattleComponent& accessor);
};

}  // namespace tallivar
