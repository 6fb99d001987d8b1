/*
 * Copies a tree of objects in two passes. Furnish first builds all objects and components and
 * records each original with its twin; then the described fields are copied, and Redirect replaces
 * references to originals with references to their twins. The result is detached, and no hook runs
 * until Scenes::Adopt receives it, which is why poses are set before that call.
 */
#include "engine/core/scene/Copy.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/DeepCopy.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {
namespace {

// Creates all objects and components before copying the first field, because a field may refer to any of them.
class TreeCopier final : private FieldCopier {
public:
    DetachedTree CopyTree(const SceneObject& original) {
        DetachedTree tree = SceneObject::MakeDetached(original.Name());
        Furnish(*tree, original);
        // Redirect searches by bisection, so the pairs must be sorted by address before the first
        // field is copied.
        std::ranges::sort(twins_, {}, &Twin::original);

        for (const auto& [from, to] : components_) {
            if (const ClassType* type = ClassType::Find(from->Kind().type)) {
                // Casting to void gives the address of the complete object, which can differ from
                // that of its Component part.
                FieldCopier::Copy({*type, dynamic_cast<const void*>(from)}, dynamic_cast<void*>(to));
            } else {
                Log::WarningOnce("{0} is copied without its fields: it needs REGISTER", NameOf(from->Kind().type));
            }
        }
        return tree;
    }

    // Returns the twin of an object or component in the copied tree. Null and targets outside the
    // tree come back unchanged. Works only once CopyTree has sorted the pairs.
    Object* Redirect(Object* target) override {
        const auto found = std::ranges::lower_bound(twins_, target, {}, &Twin::original);
        return found != twins_.end() && found->original == target ? found->copy : target;
    }

private:
    struct Twin {
        const Object* original;
        Object* copy;
    };

    void Furnish(SceneObject& copy, const SceneObject& original) {
        twins_.push_back({&original, &copy});
        copy.SetTag(original.Tag());
        copy.SetLayer(original.Layer());
        copy.SetActive(original.IsActiveSelf());
        copy.SetLocalPosition(original.LocalPosition());
        copy.SetLocalRotation(original.LocalRotation());
        copy.SetLocalScale(original.LocalScale());

        for (const auto& component : original.Components()) {
            // The pair is recorded only after TwinOf returns, because TwinOf takes recorded twins
            // as used up.
            Component& twin = TwinOf(*component, copy);
            twin.SetEnabled(component->Enabled());
            twins_.push_back({component.get(), &twin});
            components_.emplace_back(component.get(), &twin);
        }
        for (const SceneObject* child : original.Children()) Furnish(SceneObject::Make(child->Name(), &copy), *child);
    }

    // The copy of a component. A component may add others when it is attached; those correspond to the original's.
    Component& TwinOf(const Component& original, SceneObject& copy) const {
        // Suppose the original has A and B, and A adds B when it is attached. Attaching A's twin
        // then brings a B along, which is taken here for the original's B; otherwise the copy
        // would have two. If the original has a second B, the first is taken already and another
        // one is made.
        for (const auto& brought : copy.Components()) {
            if (brought->Kind().make != original.Kind().make) continue;
            const auto isTaken = [&](const auto& pair) { return pair.second == brought.get(); };
            // Searched from the back, because the pairs of the current object were added last.
            if (std::none_of(components_.rbegin(), components_.rend(), isTaken)) return *brought;
        }
        if (!original.Kind().make) throw std::logic_error(NameOf(original.Kind().type) + " can't be copied: it needs arguments");
        return copy.Attach(original.Kind().make());
    }

    void CopyListeners(ValueView event, void* to) override {
        for (EventBase::Written& written : static_cast<const EventBase*>(event.address)->AllWritten()) {
            // The target is redirected like any reference, so a listener inside the tree is called
            // on the copy and not on the original.
            static_cast<EventBase*>(to)->AddWritten({Redirect(written.target.Get()), std::move(written.call)});
        }
    }

    std::vector<Twin> twins_;
    std::vector<std::pair<const Component*, Component*>> components_;  // in the order of the tree
};

SceneObject& BringToLife(DetachedTree copy, const SceneObject& original, SceneObject* parent) {
    // Local values relate to a parent that the copy won't have, so the world pose takes their
    // place. For a child at x = 2 under an unturned, unscaled parent at x = 10, the copy gets 12.
    if (!parent && original.Parent()) {
        copy->SetLocalPosition(original.Position());
        copy->SetLocalRotation(original.Rotation());
        copy->SetLocalScale(original.Scale());
    }
    return Scenes::Adopt(std::move(copy), parent);
}

}  // namespace

SceneObject& Copy(const SceneObject& original, SceneObject* parent) { return BringToLife(CopyDetached(original), original, parent); }

SceneObject& Copy(const SceneObject& original, Vec3 position, Quat rotation, SceneObject* parent) {
    DetachedTree copy = CopyDetached(original);
    copy->SetLocalPosition(parent ? parent->ToLocal(position) : position);
    // The conjugate of a unit quaternion is its inverse. It cancels the parent's rotation, so that
    // both together give the wanted world rotation.
    copy->SetLocalRotation(parent ? glm::conjugate(parent->Rotation()) * rotation : rotation);
    return Scenes::Adopt(std::move(copy), parent);
}

DetachedTree CopyDetached(const SceneObject& original) { return TreeCopier().CopyTree(original); }

Component& CopyWithObject(const Component& original, SceneObject* parent) {
    TreeCopier copier;
    DetachedTree tree = copier.CopyTree(original.GetObject());
    // The same copier must be asked, since it holds the pairs. The const_cast only serves the
    // lookup; the original isn't changed.
    auto& copy = static_cast<Component&>(*copier.Redirect(const_cast<Component*>(&original)));
    BringToLife(std::move(tree), original.GetObject(), parent);
    return copy;
}

}  // namespace tallivar
