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

// A volume that hits or can be hit. It stands on its collider's object, decides which contacts are valid, and hands those to the battle
// components on that object and below it.
//
// Enabling it opens a window, in which its components begin with no memory of whom they have hit; disabling closes the window. Switching
// only the collider forgets nothing, which is how a hit-stop closes a volume.
class BattleObjectTrigger : public Component {
public:
    static void Describe(Fields<BattleObjectTrigger>& f);

    // What it may act on: the first two sets, less the third
    EntityTagList validList, extraValidList, eliminateValidList;
    bool MayActOn(EntityTagMask tags) const;

    // Who is credited with its hits. A volume that was reflected is handled by whoever reflected it
    Ref<CharacterTotalController> ownerTotal, reboundOwnerTotal;
    CharacterTotalController* HandleTotal() const;
    // Makes the character its owner, and the character's attack list plus `extraValidList` its valid list.
    void Arm(CharacterTotalController& owner);

    // What stands for its position: its own object, unless another is set
    Ref<SceneObject> selfTrans;
    SceneObject& SelfTrans() const { return selfTrans ? *selfTrans : GetObject(); }
    Collider* GetCollier() const;
    // The middle of its collider.
    Vec3 Centre() const;

    // What other volumes take it for: the tags of its `EntityTagHandle` or of the entity above it. A character's attack volumes have none.
    EntityTagMask EntityTags() const;
    // Makes it a hurt body of that entity: it has the entity's current tags, moves to the layer of such bodies and listens to no contact.
    void SetEntityTags(const IGameEntity& entity);

    // Its components, in the template's order. They are gathered and initialised at first need
    const std::vector<Ref<BattleComponentBase>>& ComponentList();
    template <class T>
    T* GetBattleComponent() {
        return static_cast<T*>(FindBattleComponent(CastTo<T>));
    }

    // Both come after its components have had the contact. The first comes in every step of a valid contact with another volume, the
    // second once for each contact, in the first step in which it is valid
    Event<BattleObjectTrigger&> OnValid;
    Event<Collider&> OnValidCommonEnter;

    // Closes the window, if one is open, and opens a new one.
    void Reopen();
    // Whether that contact has been valid in this window, and still lasts.
    bool HasEntered(const Collider& other) const;

    // One step of a contact, and its end. Physics calls them, or a projectile that finds its contacts itself
    void Touch(Collider& other);
    virtual void Leave(const Collider& other);
    void LeaveAllBut(FunctionRef<bool(const Collider&)> stillTouches);

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // The last word on a contact that is valid so far.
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
    unsigned window_ = 0;  // changes whenever one opens or closes
    bool isInit_ = false;
};

}  // namespace tallivar
