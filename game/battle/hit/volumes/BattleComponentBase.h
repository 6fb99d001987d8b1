#pragma once

#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class BattleObjectTrigger;
class CharacterTotalController;
class Collider;

// What a volume does on a valid contact, or what can be done to it: deal damage, take damage, pass on a buff. It stands on its trigger's
// object or below it. The trigger calls the handlers of every enabled component itself, so nothing needs to subscribe.
class BattleComponentBase : public Component {
public:
    Ref<BattleObjectTrigger> battleObject;
    // The projectile that it is part of; none on a character or a skill entity.
    Ref<class ProjectileBase> projectileBase;

    // Who handles its volume; null without a volume or an owner.
    CharacterTotalController* HandleTotal() const;

    virtual void Init(BattleObjectTrigger& trigger);
    // Its volume's window opens, and closes
    virtual void Reset() {}
    virtual void Close() {}

    // In every step of a valid contact with another volume; and after that, once for each valid contact with anything
    virtual void OnValidCallBack(BattleObjectTrigger& other) {}
    virtual void OnValidCallBack(Collider& entering) {}

    // Its projectile goes back to the pool. Described fields are restored from the template; this drops whatever else it was told.
    virtual void ClearRuntimeState() {}
};

}  // namespace tallivar
