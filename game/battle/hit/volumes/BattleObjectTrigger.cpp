/*
 * Turns contacts of a collider into calls of battle components. A contact comes in through
 * HearTouch or a direct call of Touch, which checks the state of both sides, the tags and Admits.
 * Tell then passes it to the components and raises the event: in each step for another volume, but
 * only once per contact for the collider. `entered_` holds the colliders that have had this single
 * call, and `window_` lets a running Tell notice that the trigger was switched off or on
 * meanwhile.
 */
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"
#include "game/battle/hit/volumes/HitLayers.h"

namespace tallivar {

REGISTER(BattleObjectTrigger);

void BattleObjectTrigger::Describe(Fields<BattleObjectTrigger>& f) {
    f("validList", &BattleObjectTrigger::validList);
    f("extraValidList", &BattleObjectTrigger::extraValidList);
    f("eliminateValidList", &BattleObjectTrigger::eliminateValidList);
    f("selfTrans", &BattleObjectTrigger::selfTrans);
}

// ---- Initialisation

void BattleObjectTrigger::InitOnce() {
    // The flag is set before the work, so that a component which asks for ComponentList in its
    // Init doesn't start the initialisation again. It gets the whole list, because gathering is
    // finished before the first Init.
    if (std::exchange(isInit_, true)) return;
    if (Collider* collider = GetCollier()) collider->onTouch.Add(this, &BattleObjectTrigger::HearTouch);
    // Attack volumes don't get the tags of their character, so that projectiles don't end at a swung weapon.
    const IGameEntity* entity = GetObject().InParents<IGameEntity>(Inactive::Too);
    if (!dynamic_cast<const CharacterTotalController*>(entity)) entity_ = entity;

    GatherComponents(GetObject());
    for (const Ref<BattleComponentBase>& component : componentList_) component->Init(*this);
}

// Goes depth first, an object before its children, which is also the order in which Tell calls the
// components. A child with its own trigger is left out with everything below it, since that
// trigger gathers those itself.
void BattleObjectTrigger::GatherComponents(const SceneObject& object) {
    for (BattleComponentBase* component : object.GetAll<BattleComponentBase>()) componentList_.push_back(component);
    for (const SceneObject* child : object.Children()) {
        if (!child->Get<BattleObjectTrigger>()) GatherComponents(*child);
    }
}

// Replaces whatever `validList` held and drops a reflection, so a volume can be armed again for
// another owner. If the owner has no status, only the tags of `extraValidList` remain.
void BattleObjectTrigger::Arm(CharacterTotalController& owner) {
    InitOnce();
    ownerTotal = owner;
    reboundOwnerTotal = nullptr;
    validList.clear();
    if (owner.status) validList.Add(owner.status->attackList);
    validList.Add(extraValidList);
}

// InitOnce has to come first: it registers the touch handler that is removed below, and it would
// overwrite `entity_` if it ran later.
void BattleObjectTrigger::SetEntityTags(const IGameEntity& entity) {
    InitOnce();
    entity_ = &entity;
    const HitLayers& layers = The<HitLayers>();
    GetObject().SetLayer(entity.EntityTags().Has(EntityTag::Player) ? layers.heroHurt : layers.hurt);
    if (Collider* collider = GetCollier()) collider->onTouch.RemoveAllOf(this);
}

// ---- Tags, owner and components

Collider* BattleObjectTrigger::GetCollier() const { return Get<Collider>(); }

Vec3 BattleObjectTrigger::Centre() const {
    const Collider* collider = GetCollier();
    return collider ? collider->GetObject().ToWorld(collider->GetShape().centre) : GetObject().Position();
}

EntityTagMask BattleObjectTrigger::EntityTags() const { return entity_ ? entity_->EntityTags().Mask() : 0; }

bool BattleObjectTrigger::MayActOn(EntityTagMask tags) const {
    // One remaining common tag is enough. With masks 0b0011 and 0b0100, and 0b0010 eliminated,
    // 0b0101 is left: an entity with 0b0010 is ignored, but one with 0b0110 is still affected
    // through 0b0100.
    return tags & (validList.Mask() | extraValidList.Mask()) & ~eliminateValidList.Mask();
}

CharacterTotalController* BattleObjectTrigger::HandleTotal() const {
    return reboundOwnerTotal ? reboundOwnerTotal.Get() : ownerTotal.Get();
}

const std::vector<Ref<BattleComponentBase>>& BattleObjectTrigger::ComponentList() {
    InitOnce();
    return componentList_;
}

void* BattleObjectTrigger::FindBattleComponent(Cast cast) {
    for (const Ref<BattleComponentBase>& component : ComponentList()) {
        if (void* match = component ? cast(*component) : nullptr) return match;
    }
    return nullptr;
}

// ---- Windows

void BattleObjectTrigger::OnEnabled() {
    ++window_;
    // Colliders that are still in contact count as new after this, so they get their single call
    // again.
    entered_.clear();
    for (const Ref<BattleComponentBase>& component : ComponentList()) {
        if (component && component->Enabled()) component->Reset();
    }
}

void BattleObjectTrigger::OnDisabled() {
    ++window_;
    // Unlike Reset, Close is also called on disabled components, as one may have been disabled
    // during the window. The list is used directly, so that disabling doesn't trigger the
    // initialisation.
    for (const Ref<BattleComponentBase>& component : componentList_) {
        if (component) component->Close();
    }
}

void BattleObjectTrigger::Reopen() {
    SetEnabled(false);
    SetEnabled(true);
}

// ---- Contacts

void BattleObjectTrigger::HearTouch(const ColliderTouch& touch) {
    touch.phase == TouchPhase::Ends ? Leave(touch.other) : Touch(touch.other);
}

void BattleObjectTrigger::Touch(Collider& other) {
    if (!IsActiveAndEnabled() || !BattleFlags::Now().isRunning) return;
    BattleObjectTrigger* volume = other.Get<BattleObjectTrigger>();
    if (volume && !volume->IsActiveAndEnabled()) return;
    // A volume is judged only by its own `entity_`, which is null for attack volumes of
    // characters, so they are rejected below. A collider without a trigger counts as part of the
    // entity above it.
    const IGameEntity* entity = volume ? volume->entity_.Get() : other.GetObject().InParents<IGameEntity>();
    // Admits has to stay last, because ContactDamageTrigger counts contact time in it, and
    // rejected contacts mustn't add to that.
    if (!entity || !MayActOn(entity->EntityTags().Mask()) || !Admits(other)) return;

    // If a component has ended the window, the contact must not be recorded, since `entered_` may
    // already belong to the next one.
    if (volume && !Tell(*volume, OnValid)) return;
    if (HasEntered(other)) return;
    // Recorded before the call, so that HasEntered is already true for the components. If one of
    // them reopens the trigger, the entry is cleared with the others and doesn't leak into the new
    // window.
    entered_.push_back(other);
    Tell(other, OnValidCommonEnter);
}

// Returns whether the window is still the same. A component may end it, or return the volume to its pool, where it may already be in use
// again.
template <class Contact>
bool BattleObjectTrigger::Tell(Contact& contact, const Event<Contact&>& event) {
    const unsigned window = window_;
    for (const Ref<BattleComponentBase>& component : componentList_) {
        if (component && component->IsActiveAndEnabled()) component->OnValidCallBack(contact);
        if (window_ != window) return false;
    }
    event.Raise(contact);
    return window_ == window;
}

bool BattleObjectTrigger::HasEntered(const Collider& other) const {
    return std::ranges::any_of(entered_, [&](const Ref<Collider>& each) { return each == &other; });
}

void BattleObjectTrigger::Leave(const Collider& other) {
    // References to colliders that no longer exist are dropped in the same pass.
    std::erase_if(entered_, [&](const Ref<Collider>& each) { return !each || each == &other; });
}

void BattleObjectTrigger::LeaveAllBut(FunctionRef<bool(const Collider&)> stillTouches) {
    std::erase_if(entered_, [&](const Ref<Collider>& each) { return !each || !stillTouches(*each); });
}

}  // namespace tallivar
