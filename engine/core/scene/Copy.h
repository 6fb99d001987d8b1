// Copies of templates and of living objects.
//
// A copy is complete, its references set and its parent too, before any hook runs. References into the copied tree lead into the copy,
// all others stay. Described fields are copied, the rest is as the constructor leaves it; listeners written in the template come along,
// others don't. A component whose class isn't registered has no described fields here.
#pragma once

#include <concepts>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// It keeps its name, its own active flag and its local values. Without a parent it goes to the root of the main scene, at the same
// world pose. Its hooks run inside the call.
SceneObject& Copy(const SceneObject& original, SceneObject* parent = nullptr);
// At this pose in the world, where its hooks already find it.
SceneObject& Copy(const SceneObject& original, Vec3 position, Quat rotation, SceneObject* parent = nullptr);
// A copy that doesn't live yet, for those who must change it before its hooks run. Scenes::Adopt does the rest.
DetachedTree CopyDetached(const SceneObject& original);

// Copies the component's whole object, and answers the component's copy.
Component& CopyWithObject(const Component& original, SceneObject* parent);
template <std::derived_from<Component> T>
T& Copy(const T& original, SceneObject* parent = nullptr) {
    return static_cast<T&>(CopyWithObject(original, parent));
}

}  // namespace tallivar
