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

    // The character that is credited with the volume's hits. Null if there is no volume or no owner.
    CharacterTotalController* HandleTotal() const;

    virtual void Init(BattleObjectTrigger& trigger);
    // Reset is called when the volume is enabled, and Close when it is disabled
    virtual void Reset() {}
    virtual void Close() {}

    // Called when the volume touches something that it affects. The version for triggers is called in each step of the contact with another
    // volume. The version for colliders is called once per contact, in the first step
    virtual void OnValidCallBack(BattleObjectTrigger& other) {}
    virtual void OnValidCallBack(Collider& entering) {}

    // Called when the projectile returns to its pool. Resets the values that the template doesn't define. All others are restored from the
    // template.
    virtual void ClearRuntimeState() {}
};

}  // namespace tallivar
