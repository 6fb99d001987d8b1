#pragma once

#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class BattleObjectTrigger;
class CharacterTotalController;
class Collider;

// The base class of what a volume does or what can be done to it: dealing damage, taking damage, adding a buff. The component is at or
// below the trigger's object. The trigger calls the functions of all enabled components itself, without events.
class BattleComponentBase : public Component {
public:
    Ref<BattleObjectTrigger> battleObject;
    // The projectile that this component belongs to. Null for characters and skill entities.
    Ref<class ProjectileBase> projectileBase;

    // The character that handles the volume, or null without a volume or an owner.
    CharacterTotalController* HandleTotal() const;

    virtual void Init(BattleObjectTrigger& trigger);
    // Called when the volume is enabled and disabled
    virtual void Reset() {}
    virtual void Close() {}

    // The first is called in each step of a valid contact with another volume. The second is called after it, once per valid contact with
    // any collider
    virtual void OnValidCallBack(BattleObjectTrigger& other) {}
    virtual void OnValidCallBack(Collider& entering) {}

    // Called when the projectile returns to its pool. Resets everything that isn't a described field, because those are restored from the
    // template.
    virtual void ClearRuntimeState() {}
};

}  // namespace tallivar
