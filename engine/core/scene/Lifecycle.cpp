/*
 * Takes components through creation, enabling, disabling and destruction as their objects change.
 * Settle renews the activity flags of whole trees, then creates and switches the affected
 * components in sorted order. Destruction dooms a tree, settles it, runs OnDestroyed and moves the
 * remains to dead_, where they stay allocated until FreeTheDead. Hooks may call back into this
 * class, so nested calls stack their sections in batches_, and state is recorded before a hook
 * runs.
 */
#include "engine/core/scene/Lifecycle.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/scene/HookLists.h"
#include "engine/core/scene/Order.h"
#include "engine/core/scene/SceneList.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Scheduler.h"
#include "engine/core/time/Time.h"

namespace tallivar {

FILL_PLACE(End, [] {
    The<Scheduler>().EndFrame();
    The<Lifecycle>().EndFrame();
});

class Lifecycle::Batch {
public:
    explicit Batch(std::vector<Component*>& shared) : shared_(shared), begin_(shared.size()) {}
    // Cuts the list back to where this batch began. Nested batches must therefore end before the
    // outer one, as they do when each is a local variable.
    ~Batch() { shared_.resize(begin_); }

    void Sort() { SortByOrder(std::span(shared_).subspan(begin_)); }
    template <class Visit>
    void ForEach(Visit visit) {
        // Loops by index, because a hook may start a nested batch that makes the shared vector
        // reallocate. That batch has removed its entries by the time "visit" returns.
        for (size_t i = begin_; i < shared_.size(); ++i) visit(*shared_[i]);
    }

private:
    std::vector<Component*>& shared_;
    size_t begin_;
};

void Lifecycle::Settle(std::span<SceneObject* const> trees) {
    Batch batch(batches_);
    // All flags are renewed before the first hook, so hooks see the final activity of every tree
    // passed in.
    for (SceneObject* tree : trees) RenewFlags(*tree);
    batch.Sort();
    batch.ForEach([](Component& component) {
        if (!component.object_->IsActive()) component.StopAllRoutines();
    });
    batch.ForEach([this](Component& component) { Create(component); });
    batch.ForEach([this](Component& component) { Switch(component); });
}

void Lifecycle::Settle(Component& component) {
    Create(component);
    Switch(component);
}

// Adds the components of every object whose activity changes to the current batch.
void Lifecycle::RenewFlags(SceneObject& object) {
    const SceneObject* parent = object.parent_;
    const bool doomed = object.doomed_ || (parent && parent->doomedInTree_);
    const bool active = object.activeSelf_ && !doomed && (!parent || parent->activeInTree_);
    // The flags below depend on these two, so the walk can stop if neither changes. For example,
    // deactivating an object under an inactive parent leaves activeInTree_ false, and no child is
    // visited.
    if (doomed == object.doomedInTree_ && active == object.activeInTree_) return;
    object.doomedInTree_ = doomed;
    if (std::exchange(object.activeInTree_, active) != active && object.scene_) {
        object.NoteTreeChanged();
        if (!active) ++object.deactivations_;
        for (const auto& component : object.components_) batches_.push_back(component.get());
    }
    for (SceneObject* child : object.children_) RenewFlags(*child);
}

void Lifecycle::Gather(SceneObject& tree) {
    for (const auto& component : tree.components_) batches_.push_back(component.get());
    for (SceneObject* child : tree.children_) Gather(*child);
}

void Lifecycle::Create(Component& component) {
    if (component.stage_ != Component::Stage::New || component.doomed_ || !component.object_->IsActive()) return;
    // While OnCreated runs, a nested Settle neither creates the component again nor enables it,
    // because Switch asks for the stage Created.
    component.stage_ = Component::Stage::Creating;
    if (!component.Run(&Component::OnCreated)) component.enabled_ = false;
    // The hook may have destroyed its own component. The stage is then Destroyed and must not be
    // overwritten.
    if (component.stage_ == Component::Stage::Creating) component.stage_ = Component::Stage::Created;
}

void Lifecycle::Switch(Component& component) {
    const bool wanted =
        component.stage_ == Component::Stage::Created && component.enabled_ && !component.doomed_ && component.object_->IsActive();
    // Stored before the hook runs: HookLists::Update reads atWork_, and a nested call from the
    // hook sees the new state instead of repeating the switch.
    if (std::exchange(component.atWork_, wanted) == wanted) return;
    HookLists& lists = The<HookLists>();
    lists.Update(component);
    if (wanted && component.kind_->hasStarted && !component.started_) lists.AskForStart(component);
    component.Run(wanted ? &Component::OnEnabled : &Component::OnDisabled);
}

void Lifecycle::End(Component& component) {
    const Component::Stage stage = std::exchange(component.stage_, Component::Stage::Destroyed);
    // A component that is still New never ran OnCreated, so it gets no OnDestroyed either.
    // Creating counts, because OnCreated can destroy its own component.
    if (stage == Component::Stage::Creating || stage == Component::Stage::Created) component.Run(&Component::OnDestroyed);
}

void Lifecycle::DestroyAfter(SceneObject& object, float seconds) { timed_.push_back({The<Clocks>().scaled.now + seconds, object}); }

void Lifecycle::DestroyNow(std::span<SceneObject* const> trees) {
    for (SceneObject* tree : trees) {
        // Refuses only the root of a detached tree. A buried object has no scene either, so IsGone
        // lets it pass.
        if (tree->IsDetached() && !tree->parent_ && !tree->IsGone())
            throw std::logic_error("A template can't be destroyed: " + tree->Name());
        tree->doomed_ = true;
    }
    Settle(trees);
    RunDestroyedHooks(trees);
    for (SceneObject* tree : trees) Bury(*tree);
}

// A hook may still move a child out of the destroyed tree, as pools do. That child survives, except for components whose OnDestroyed has
// already run.
void Lifecycle::RunDestroyedHooks(std::span<SceneObject* const> trees) {
    Batch batch(batches_);
    for (SceneObject* tree : trees) Gather(*tree);
    batch.Sort();
    // Needed when an outer Settle has already cleared the activity flags but not yet reached these
    // components. The Settle in DestroyNow then sees no change of activity and doesn't collect
    // them, and OnDestroyed would run before OnDisabled.
    batch.ForEach([this](Component& component) { Switch(component); });
    batch.ForEach([](Component& component) {
        if (component.object_->doomedInTree_) End(component);
    });
    batch.ForEach([this](Component& component) {
        // On an object that was moved out, the ended components are removed one by one. Those on
        // doomed objects stay in place and are retired with the tree.
        if (component.stage_ == Component::Stage::Destroyed && !component.object_->doomedInTree_) Bury(component);
    });
}

void Lifecycle::DestroyNow(Component& component) {
    // Marked before the hooks, so a second call from OnDisabled or OnDestroyed returns here.
    // Switch also reads the mark and turns the component off.
    if (component.IsGone() || std::exchange(component.doomed_, true)) return;
    component.StopAllRoutines();
    Switch(component);
    End(component);
    Bury(component);
}

bool Lifecycle::HasEnded(const SceneObject& tree) {
    const auto isDestroyed = [](const auto& component) { return component->stage_ == Component::Stage::Destroyed; };
    return std::ranges::all_of(tree.components_, isDestroyed) &&
           std::ranges::all_of(tree.children_, [](const SceneObject* child) { return HasEnded(*child); });
}

void Lifecycle::Bury(SceneObject& tree) {
    // OnDestroyed may have added further objects to the tree. Their hooks run now, and may do the same.
    while (!HasEnded(tree)) RunDestroyedHooks(std::array{&tree});
    // A hook may have buried this tree in a nested call.
    if (tree.IsGone()) return;
    // Goes before EnterScene(nullptr), because it finds the list of siblings through the parent or
    // the scene.
    tree.Unlink();
    tree.EnterScene(nullptr);
    RetireTree(tree);
    // Only the root is stored. Its destructor deletes the children.
    dead_.emplace_back(&tree);
}

void Lifecycle::Bury(Component& component) {
    if (component.IsGone()) return;
    SceneObject& object = *component.object_;
    // The cast is needed to compare, because a component and its PositionKeeper part are different
    // types. It gives null for other components, which the first check keeps from matching an
    // empty keeper_.
    if (object.keeper_ && object.keeper_ == dynamic_cast<PositionKeeper*>(&component)) object.SetPositionKeeper(nullptr);
    component.Retire();
    const auto place = std::ranges::find(object.components_, &component, &std::unique_ptr<Component>::get);
    // Moved out before the erase, so the component stays allocated while its own hooks may still
    // be on the call stack.
    dead_.push_back(std::move(*place));
    object.components_.erase(place);
    object.NoteTreeChanged();
}

void Lifecycle::RetireTree(SceneObject& tree) {
    tree.Retire();
    for (const auto& component : tree.components_) component->Retire();
    for (SceneObject* child : tree.children_) RetireTree(*child);
}

void Lifecycle::DestroyEverything() {
    // Hooks may create new objects, so this repeats, but with a limit.
    for (int round = 0; round < 8; ++round) DestroyNow(The<SceneList>().Roots());
    FreeTheDead();
}

void Lifecycle::EndFrame() {
    std::erase_if(timed_, [this](const Timed& timed) {
        const bool due = timed.due <= Time::Now() + Time::tolerance;
        if (due) marked_.push_back(timed.object);
        // Entries whose object was destroyed in another way are dropped too.
        return due || !timed.object;
    });
    // Hooks may call Destroy and append to marked_, so the loop goes by index and handles those in
    // the same frame. For something already destroyed the reference is null, and both casts give
    // null.
    for (size_t i = 0; i < marked_.size(); ++i) {
        Object* const thing = marked_[i].Get();
        if (auto* object = dynamic_cast<SceneObject*>(thing)) DestroyNow(std::array{object});
        if (auto* component = dynamic_cast<Component*>(thing)) DestroyNow(*component);
    }
    marked_.clear();
    FreeTheDead();
}

// In order of destruction, so a component that was destroyed alone goes before its object. Destructors may destroy further objects.
void Lifecycle::FreeTheDead() {
    if (dead_.empty()) return;
    The<Scheduler>().Sweep();
    // The pointer leaves the list before the destructor runs, so dead_ may grow meanwhile, and the
    // loop reaches the new entries too.
    for (size_t i = 0; i < dead_.size(); ++i) std::exchange(dead_[i], nullptr).reset();
    dead_.clear();
}

void Destroy(SceneObject* object) {
    if (object && object->IsDetached() && !object->IsGone()) throw std::logic_error("A template can't be destroyed: " + object->Path());
    if (object) The<Lifecycle>().DestroyAtFrameEnd(*object);
}

void Destroy(Component* component) {
    if (component) The<Lifecycle>().DestroyAtFrameEnd(*component);
}

void Destroy(SceneObject* object, float seconds) {
    // Detached objects are ignored here, whereas the overload without a delay throws.
    if (object && !object->IsDetached()) The<Lifecycle>().DestroyAfter(*object, seconds);
}

void DestroyNow(SceneObject* object) {
    if (object) The<Lifecycle>().DestroyNow(std::array{object});
}

void DestroyNow(Component* component) {
    if (component) The<Lifecycle>().DestroyNow(*component);
}

}  // namespace tallivar
