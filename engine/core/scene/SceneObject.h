#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

struct Scene;

// Whether a search finds inactive objects.
enum class Inactive { No, Too };
// What stays the same when an object gets a new parent.
enum class Keep { WorldPose, LocalValues };

// An interface for a component that determines its object's local position, as the rectangles of the user interface do. The component calls
// SceneObject::NoteMoved whenever the result of KeptPosition changes.
class PositionKeeper {
public:
    virtual Vec3 KeptPosition() const = 0;
    virtual void OnPositionWritten(Vec3 local) = 0;
    // Called when the object gets a new parent, before its world pose is restored. Also called in templates.
    virtual void OnNewParent() {}

protected:
    ~PositionKeeper() = default;
};

// A tree that belongs to no scene: a template, or an incomplete copy. It can be searched, read and changed, but its hooks never run.
// Scenes::Adopt puts it into a scene.
using DetachedTree = std::unique_ptr<SceneObject>;

// An object in a scene. It has a name, a transform, a parent and children, and components that give it its abilities. Activating, adding
// and re-parenting run hooks inside the call: first every OnCreated in the whole subtree, then every OnEnabled. Setting a value that is
// already set does nothing.
class SceneObject final : public Object {
public:
    // Creates the object below the parent, which may be in a detached tree. Without a parent it becomes a root of the main scene.
    static SceneObject& Make(std::string name, SceneObject* parent = nullptr);
    static DetachedTree MakeDetached(std::string name);
    ~SceneObject() override;

    // Name, tag and layer. The layer is a number from 0 to 31 that decides what the object collides with and which cameras show it. It
    // doesn't apply to its children.
    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    const std::string& Tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }
    int Layer() const { return layer_; }
    // Sets the layer, which decides what the object collides with and which cameras show it. The object then counts as moved for every
    // MovedList that follows it.
    void SetLayer(int layer);
    // The names from the root down to this object, for example "Quay/Lamp/Flame".
    std::string Path() const;

    // An object is active if its own flag and those of all parents are set, and it is in a scene.
    bool IsActiveSelf() const { return activeSelf_; }
    bool IsActive() const { return activeInTree_ && scene_; }
    void SetActive(bool active);
    // How often the object has become inactive. A component that is switched off can compare this number to notice it, because it gets no
    // hook.
    int Deactivations() const { return deactivations_; }
    bool IsDetached() const { return !scene_; }
    // The name of the object's scene. Empty for detached objects, and for those that Scenes::Keep keeps.
    std::string_view SceneName() const;

    // The object's parent and children. Calls that run hooks may change Children(), so loop over them by index, or over a copy.
    SceneObject* Parent() const { return parent_; }
    SceneObject& Root() const;
    std::span<SceneObject* const> Children() const { return children_; }
    int ChildCount() const { return static_cast<int>(children_.size()); }
    SceneObject& ChildAt(int index) const { return *children_.at(index); }
    // Finds a child by a path such as "A/B" or "../C", inactive ones too.
    SceneObject* Child(std::string_view path) const;
    // Returns whether this object is the ancestor itself or somewhere below it.
    bool IsWithin(const SceneObject& ancestor) const;
    // Makes this the parent's last child. Without a parent, the object becomes a root of its current scene.
    void SetParent(SceneObject* parent, Keep keep = Keep::WorldPose);
    int SiblingIndex() const;
    // Moves the object to this place among its parent's children. An index past the end means the last place.
    void SetSiblingIndex(int index);
    void SetAsLastSibling() { SetSiblingIndex(std::numeric_limits<int>::max()); }
    // The value that Scenes::TreeVersion had after the last change to this object or anything below it.
    std::uint64_t TreeVersion() const { return treeVersion_; }

    // Adds and finds components. Searches also match subclasses and interfaces. They return the first match in the order of adding, enabled
    // or not.
    template <class T, class... Args>
    T& Add(Args&&... args) {
        return static_cast<T&>(Attach(MakeComponent<T>(std::forward<Args>(args)...)));
    }
    Component& Attach(std::unique_ptr<Component> component);
    std::span<const std::unique_ptr<Component>> Components() const { return components_; }
    template <class T>
    T* Get() const {
        return static_cast<T*>(Find(Component::CastTo<T>));
    }
    // Find a component on this object, or also below or above it. If there is none, they throw an exception with the names of object and
    // class.
    template <class T>
    T& Need() const {
        return *static_cast<T*>(Needed(Get<T>(), typeid(T)));
    }
    template <class T>
    T& NeedInChildren(Inactive inactive = Inactive::No) const {
        return *static_cast<T*>(Needed(InChildren<T>(inactive), typeid(T)));
    }
    template <class T>
    T& NeedInParents(Inactive inactive = Inactive::No) const {
        return *static_cast<T*>(Needed(InParents<T>(inactive), typeid(T)));
    }
    template <class T>
    T& GetOrAdd() {
        T* const found = Get<T>();
        return found ? *found : Add<T>();
    }
    // Finds a component on this object or, if there is none, on its children and their children, depth first.
    template <class T>
    T* InChildren(Inactive inactive = Inactive::No) const {
        return static_cast<T*>(FindBelow(Component::CastTo<T>, inactive));
    }
    // Finds a component on this object or, if there is none, on the nearest parent that has one.
    template <class T>
    T* InParents(Inactive inactive = Inactive::No) const {
        return static_cast<T*>(FindAbove(Component::CastTo<T>, inactive));
    }
    template <class T>
    std::vector<T*> GetAll() const {
        std::vector<T*> found;
        Collect(found);
        return found;
    }
    template <class T>
    std::vector<T*> AllInChildren(Inactive inactive = Inactive::No) const {
        std::vector<T*> found;
        CollectInChildren(found, inactive);
        return found;
    }
    // Append all components of one class on this object, or also on everything below it, to an existing list. For code that runs every
    // frame.
    template <class T>
    void Collect(std::vector<T*>& found) const {
        for (const auto& component : components_) {
            if (void* const match = Component::CastTo<T>(*component)) found.push_back(static_cast<T*>(match));
        }
    }
    template <class T>
    void CollectInChildren(std::vector<T*>& found, Inactive inactive = Inactive::No) const {
        if (!IsSeenBy(inactive)) return;
        Collect(found);
        for (const SceneObject* child : children_) child->CollectInChildren(found, inactive);
    }

    // The transform relative to the parent. All values are up to date right after any change.
    Vec3 LocalPosition() const { return keeper_ ? keeper_->KeptPosition() : localPosition_; }
    Quat LocalRotation() const { return localRotation_; }
    Vec3 LocalAngles() const { return ToAngles(localRotation_); }
    Vec3 LocalScale() const { return localScale_; }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quat rotation);
    void SetLocalAngles(Vec3 angles) { SetLocalRotation(FromAngles(angles)); }
    void SetLocalScale(Vec3 scale);

    // The transform in the world. The scale is the product of all local scales, axis by axis.
    Vec3 Position() const { return World().matrix[3]; }
    Quat Rotation() const { return World().rotation; }
    Vec3 Angles() const { return ToAngles(Rotation()); }
    Vec3 Scale() const { return World().scale; }
    const Mat4& Matrix() const { return World().matrix; }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    void SetAngles(Vec3 angles) { SetRotation(FromAngles(angles)); }
    void SetScale(Vec3 scale);
    Vec3 ToWorld(Vec3 localPoint) const { return Matrix() * Vec4(localPoint, 1); }
    // Converts a point from world to local coordinates. Along an axis with a scale of 0 the result is 0.
    Vec3 ToLocal(Vec3 worldPoint) const;

    // The component that determines this object's local position, or null. It must belong to this object, and is cleared when it is
    // destroyed.
    PositionKeeper* GetPositionKeeper() const { return keeper_; }
    void SetPositionKeeper(PositionKeeper* keeper);
    void NoteMoved() {
        if (!worldIsStale_) MarkStale();
    }

private:
    friend class Component;
    friend class Lifecycle;
    friend class MovedList;
    friend class Scenes;

    struct Pose {
        Mat4 matrix;
        Quat rotation;
        Vec3 scale;
    };

    explicit SceneObject(std::string name) : name_(std::move(name)) {}

    bool IsSeenBy(Inactive inactive) const { return activeInTree_ || inactive == Inactive::Too; }
    void* Find(Component::Cast cast) const;
    void* Needed(const void* found, const std::type_info& type) const;
    void* FindBelow(Component::Cast cast, Inactive inactive) const;
    void* FindAbove(Component::Cast cast, Inactive inactive) const;

    // These functions change the tree without running hooks.
    std::vector<SceneObject*>* Siblings() const;
    void NoteTreeChanged();
    void Unlink();
    void Link(SceneObject* parent, Scene* scene);
    void MoveTo(SceneObject* parent, Scene* scene, Keep keep);
    void EnterScene(Scene* scene);
    void TellOfChildren() const;
    void TellOfAncestry() const;

    const Pose& World() const {
        if (worldIsStale_) RenewWorld();
        return world_;
    }
    void RenewWorld() const;
    void MarkStale();

    std::string name_, tag_;
    Scene* scene_ = nullptr;
    SceneObject* parent_ = nullptr;
    std::vector<SceneObject*> children_;  // Owned.
    std::vector<std::unique_ptr<Component>> components_;

    Vec3 localPosition_, localScale_{1};
    Quat localRotation_;
    PositionKeeper* keeper_ = nullptr;
    mutable Pose world_;
    mutable bool worldIsStale_ = true;            // If set, the world transforms of all objects below are outdated too.
    std::uint8_t followedBy_ = 0, listedIn_ = 0;  // For each MovedList one bit: whether it follows this object, and lists it as moved.

    std::uint64_t treeVersion_ = 0;
    int deactivations_ = 0;
    std::uint8_t layer_ = 0;
    bool activeSelf_ = true, activeInTree_ = true, doomed_ = false, doomedInTree_ = false;
};

// Marks the object for destruction. Until the end of the frame it stays as it is: references are valid, searches find it, its hooks run.
// Then the whole tree runs OnDisabled and OnDestroyed, and references to it become null. Does nothing for null or for an object that is
// already marked.
void Destroy(SceneObject* object);
void Destroy(Component* component);
// Destroys the object after this many seconds of scaled time.
void Destroy(SceneObject* object, float seconds);
// Destroys the object inside the call, hooks included, for code that counts children right afterwards. The memory is released at the end of
// the frame.
void DestroyNow(SceneObject* object);
void DestroyNow(Component* component);

inline void Destroy(SceneObject& object) { Destroy(&object); }
inline void Destroy(Component& component) { Destroy(&component); }
inline void DestroyNow(SceneObject& object) { DestroyNow(&object); }
inline void DestroyNow(Component& component) { DestroyNow(&component); }
template <class T>
void Destroy(const Ref<T>& ref) {
    Destroy(ref.Get());
}
template <class T>
void DestroyNow(const Ref<T>& ref) {
    DestroyNow(ref.Get());
}

}  // namespace tallivar
