/*
 * Maintains the tree of objects, their components, and the searches through both. Unlink and Link
 * do the structural work: they update the list of siblings, the scene pointers and the tree
 * versions, and notify listeners. SetActive, SetParent and Attach change the data first and then
 * have Lifecycle settle the components, so lifecycle hooks find the tree already rearranged. A
 * detached tree has no scene, and its root has no siblings.
 */
#include "engine/core/scene/SceneObject.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/The.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/Lifecycle.h"
#include "engine/core/scene/SceneList.h"

namespace tallivar {

SceneObject& SceneObject::Make(std::string name, SceneObject* parent) {
    if (parent && parent->IsGone()) throw Gone("The parent of " + name + " is gone");
    SceneObject& object = *new SceneObject(std::move(name));
    object.Link(parent, parent ? parent->scene_ : &The<SceneList>().Main());
    // The flags can be copied directly, without Settle, because a new object has no components
    // whose hooks could be due.
    object.activeInTree_ = !parent || parent->activeInTree_;
    object.doomedInTree_ = parent && parent->doomedInTree_;
    return object;
}

DetachedTree SceneObject::MakeDetached(std::string name) { return DetachedTree(new SceneObject(std::move(name))); }

SceneObject::~SceneObject() {
    // Cleared first, because the component behind it is deleted below, and LocalPosition would
    // still ask it.
    keeper_ = nullptr;
    while (!children_.empty()) {
        // The child is deleted at the end of each round, when the list no longer contains it. The
        // components below follow the same pattern.
        const DetachedTree child(children_.back());
        children_.pop_back();
    }
    while (!components_.empty()) {
        const std::unique_ptr<Component> component = std::move(components_.back());
        components_.pop_back();
    }
}

void SceneObject::SetLayer(int layer) {
    if (layer < 0 || layer > 31) throw std::out_of_range("A layer is a number from 0 to 31");
    if (std::exchange(layer_, layer) != layer) NoteMoved();
}

std::string SceneObject::Path() const { return parent_ ? parent_->Path() + "/" + name_ : name_; }

std::string_view SceneObject::SceneName() const { return scene_ ? scene_->name : std::string_view(); }

void SceneObject::SetActive(bool active) {
    if (std::exchange(activeSelf_, active) == active) return;
    // Runs before Settle, so the parent's listeners still see the old IsActive of this object.
    if (parent_) parent_->TellOfChildren();
    The<Lifecycle>().Settle(*this);
}

SceneObject& SceneObject::Root() const { return parent_ ? parent_->Root() : const_cast<SceneObject&>(*this); }

SceneObject* SceneObject::Child(std::string_view path) const {
    if (path.empty()) return const_cast<SceneObject*>(this);
    const size_t slash = path.find('/');
    // Each call handles one name and passes on the rest. For "../C" the name is ".." and the rest
    // is "C", which the parent then looks up.
    const std::string_view name = path.substr(0, slash), rest = slash == path.npos ? "" : path.substr(slash + 1);
    if (name == ".") return Child(rest);
    if (name == "..") return parent_ ? parent_->Child(rest) : nullptr;
    for (const SceneObject* child : children_) {
        // Siblings may share a name. If the first "A" has no "B", the search for "A/B" goes on
        // with the next "A".
        if (SceneObject* found = child->name_ == name ? child->Child(rest) : nullptr) return found;
    }
    return nullptr;
}

bool SceneObject::IsWithin(const SceneObject& ancestor) const { return this == &ancestor || (parent_ && parent_->IsWithin(ancestor)); }

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    if (parent == parent_ || IsGone()) return;
    if (parent && parent->IsGone()) throw Gone("The new parent of " + Path() + " is gone");
    // A cycle would make the recursive functions, such as Path and Root, run forever.
    if (parent && parent->IsWithin(*this)) throw std::logic_error(Path() + " can't be put below itself");
    // The root of a detached tree is owned by its DetachedTree, so no parent may take it. A child
    // in such a tree may only move to a parent that is also detached, and an object in a scene may
    // not move below a detached one.
    const bool changesOwner = IsDetached() ? !parent_ || !parent || !parent->IsDetached() : parent && parent->IsDetached();
    if (changesOwner) throw std::logic_error(Path() + " can't enter or leave a detached tree by a new parent");
    MoveTo(parent, parent ? parent->scene_ : scene_, keep);
    The<Lifecycle>().Settle(*this);
}

int SceneObject::SiblingIndex() const {
    const std::vector<SceneObject*>* siblings = Siblings();
    return siblings ? std::ranges::find(*siblings, this) - siblings->begin() : 0;
}

void SceneObject::SetSiblingIndex(int index) {
    std::vector<SceneObject*>* siblings = Siblings();
    if (!siblings) return;
    const int from = SiblingIndex(), to = Clamp<int>(index, 0, siblings->size() - 1);
    if (from == to) return;
    // The index counts in the finished list. Moving A to 2 in A B C D first leaves B C D, then
    // gives B C A D.
    siblings->erase(siblings->begin() + from);
    siblings->insert(siblings->begin() + to, this);
    if (scene_) NoteTreeChanged();
    if (parent_) parent_->TellOfChildren();
}

Component& SceneObject::Attach(std::unique_ptr<Component> component) {
    if (IsGone()) throw Gone("The object " + name_ + " is gone");
    Component& attached = *components_.emplace_back(std::move(component));
    attached.object_ = this;
    attached.OnAttached();
    // In a detached tree only OnAttached runs.
    if (scene_) {
        NoteTreeChanged();
        The<Lifecycle>().Settle(attached);
    }
    return attached;
}

void* SceneObject::Needed(const void* found, const std::type_info& type) const {
    if (!found) throw Gone("\"" + Path() + "\" has no " + NameOf(type));
    return const_cast<void*>(found);
}

void* SceneObject::Find(Component::Cast cast) const {
    for (const auto& component : components_) {
        if (void* match = cast(*component)) return match;
    }
    return nullptr;
}

void* SceneObject::FindBelow(Component::Cast cast, Inactive inactive) const {
    // Everything below an inactive object is inactive too, so the whole branch can be skipped.
    if (!IsSeenBy(inactive)) return nullptr;
    void* match = Find(cast);
    for (size_t i = 0; !match && i < children_.size(); ++i) match = children_[i]->FindBelow(cast, inactive);
    return match;
}

void* SceneObject::FindAbove(Component::Cast cast, Inactive inactive) const {
    // An inactive object is only passed over, because a parent further up may be active.
    void* const match = IsSeenBy(inactive) ? Find(cast) : nullptr;
    return match || !parent_ ? match : parent_->FindAbove(cast, inactive);
}

std::vector<SceneObject*>* SceneObject::Siblings() const { return parent_ ? &parent_->children_ : scene_ ? &scene_->roots : nullptr; }

void SceneObject::NoteTreeChanged() {
    const std::uint64_t version = ++The<SceneList>().treeVersion;
    // The object and all its ancestors get the same new number, while other branches keep theirs.
    // This shows whether anything below a given object has changed.
    for (SceneObject* object = this; object; object = object->parent_) object->treeVersion_ = version;
}

void SceneObject::Unlink() {
    // Searched from the back, because the newest objects tend to be removed first.
    if (std::vector<SceneObject*>* siblings = Siblings()) {
        const auto place = std::find(siblings->rbegin(), siblings->rend(), this);
        // The base of a reverse iterator lies one element further on. For index 3, place.base()
        // points to 4, and std::next(place).base() to 3, the element to erase.
        siblings->erase(std::next(place).base());
    }
    // Must come before parent_ is cleared, or the former ancestors would keep their old version.
    if (scene_) NoteTreeChanged();
    if (const SceneObject* parent = std::exchange(parent_, nullptr)) parent->TellOfChildren();
}

void SceneObject::Link(SceneObject* parent, Scene* scene) {
    parent_ = parent;
    // Comes before Siblings(), which finds the list of a root through its scene. Either a parent
    // or a scene is required, since the result isn't checked for null.
    EnterScene(scene);
    Siblings()->push_back(this);
    NoteMoved();
    if (keeper_) keeper_->OnNewParent();
    if (!scene_) return;
    NoteTreeChanged();
    if (parent_) parent_->TellOfChildren();
}

void SceneObject::MoveTo(SceneObject* parent, Scene* scene, Keep keep) {
    // Read before Unlink, because the world pose depends on the old parent.
    const Pose pose = keep == Keep::WorldPose ? World() : Pose();
    Unlink();
    Link(parent, scene);
    if (keep == Keep::WorldPose) {
        SetPosition(pose.matrix[3]);
        SetRotation(pose.rotation);
        SetScale(pose.scale);
    }
    if (scene_) TellOfAncestry();
}

void SceneObject::EnterScene(Scene* scene) {
    // Relies on a whole subtree sharing one scene: if this object already has the right one, its
    // children aren't visited.
    if (std::exchange(scene_, scene) == scene) return;
    for (SceneObject* child : children_) child->EnterScene(scene);
}

void SceneObject::TellOfChildren() const {
    if (!scene_) return;
    // The loop runs over the list itself, so a listener must not add components to this object or
    // destroy them at once.
    for (const auto& component : components_) {
        if (const auto asListener = component->Kind().asTreeListener) asListener(*component).OnChildrenChanged();
    }
}

void SceneObject::TellOfAncestry() const {
    for (const auto& component : components_) {
        if (const auto asListener = component->Kind().asTreeListener) asListener(*component).OnAncestryChanged();
    }
    for (const SceneObject* child : children_) child->TellOfAncestry();
}

}  // namespace tallivar
