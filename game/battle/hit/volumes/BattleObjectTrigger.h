#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/FunctionRef.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

class BattleComponentBase;
class CharacterTotalController;
class Collider;
struct ColliderTouch;

// A volume that can hit or be hit. The component is on the object of its collider. It checks which contacts are valid, and passes them to
// the battle components at and below this object.
//
// Enabling the trigger starts a new window, in which its components can hit each target again. Disabling it ends the window. Disabling only
// the collider keeps the window, which is how a hit-stop interrupts an attack.
class BattleObjectTrigger : public Component {
public:
    static void Describe(Fields<BattleObjectTrigger>& f);

    // The volume affects entities with these tags: those in `validList` and `extraValidList`, except those in `eliminateValidList`
    EntityTagList validList, extraValidList, eliminateValidList;
    bool MayActOn(EntityTagMask tags) const;

    // The character to which the volume belongs, and the one that has reflected it, or null. HandleTotal returns the one that is credited
    // with the hits: the second if there is one, otherwise the first
    Ref<CharacterTotalController> ownerTotal, reboundOwnerTotal;
    CharacterTotalController* HandleTotal() const;
    // Sets the owner of this volume. The volume then affects everything that the owner attacks, and what is in `extraValidList`.
    void Arm(CharacterTotalController& owner);

    // The object whose position counts as that of the volume, by default its own
    Ref<SceneObject> selfTrans;
    SceneObject& SelfTrans() const { return selfTrans ? *selfTrans : GetObject(); }
    Collider* GetCollier() const;
    // Returns the centre of the volume's collider in the world.
    Vec3 Centre() const;

    // The tags by which other volumes recognise this one. They come from the entity above this object, or from an `EntityTagHandle`. Attack
    // volumes of characters have none.
    EntityTagMask EntityTags() const;
    // Makes this volume a hurt body of an entity. It gets the entity's current tags and the layer of hurt bodies, and doesn't react to
    // contacts itself.
    void SetEntityTags(const IGameEntity& entity);

    // The volume's components in the order of the template. They are collected and initialised on first use
    const std::vector<Ref<BattleComponentBase>>& ComponentList();
    template <class T>
    T* GetBattleComponent() {
        return static_cast<T*>(FindBattleComponent(CastTo<T>));
    }

    // Raised when the volume touches something that it affects, after its components were called. OnValid is raised in each step of a
    // contact with another volume. OnValidCommonEnter is raised once per contact with any collider
    Event<BattleObjectTrigger&> OnValid;
    Event<Collider&> OnValidCommonEnter;

    // Allows the volume's components to hit each target again, as if the trigger had been disabled and enabled.
    void Reopen();
    // Returns whether the volume still touches this collider, and has affected it since the trigger was enabled.
    bool HasEntered(const Collider& other) const;

    // Touch processes one step of a contact, and Leave its end. They are called by the physics, or by a projectile that detects its
    // contacts itself
    void Touch(Collider& other);
    virtual void Leave(const Collider& other);
    void LeaveAllBut(FunctionRef<bool(const Collider&)> stillTouches);

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Derived classes can reject a contact here, after all other checks have accepted it.
    virtual bool Admits(Collider& other) { return true; }

private:
    void InitOnce();
    void* FindBattleComponent(Cast cast);
    void GatherComponents(const SceneObject& object);
    void HearTouch(const ColliderTouch& touch);
    template <class Contact>
    bool Tell(Contact& contact, const Event<Contact&>& event);

    std::vector<Ref<BattleComponentBase>> componentList_;
    std::vector<Ref<Collider>> entered_;
    Ref<const IGameEntity> entity_;
    unsigned window_ = 0;  // changes each time that the trigger is enabled or disabled
    bool isInit_ = false;
};

}  // namespace tallivar
