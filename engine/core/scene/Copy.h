// Copies of templates and of living objects.
//
// A copy is complete, with its references and its parent, before any hook runs. References inside the copied tree point into the copy; all
// others keep their target. Described fields are copied, and all else is as the constructor leaves it. Listeners from the template are
// copied, those added by code are not. Components whose class isn't registered have no described fields here.
#pragma once

#include <concepts>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Copies an object with all its children. The copy keeps the name, the active flag and the local transform. Without a parent it becomes a
// root of the main scene and keeps the original's world pose. The copy's hooks run inside the call.
SceneObject& Copy(const SceneObject& original, SceneObject* parent = nullptr);
// Copies an object with all its children, and places the copy at this world pose before its hooks run.
SceneObject& Copy(const SceneObject& original, Vec3 position, Quat rotation, SceneObject* parent = nullptr);
// Makes a copy that is in no scene yet, so that it can be changed before its hooks run. Pass it to Scenes::Adopt afterwards.
DetachedTree CopyDetached(const SceneObject& original);

// Copies the whole object of the component and returns the copy of the component.
Component& CopyWithObject(const Component& original, SceneObject* parent);
template <std::derived_from<Component> T>
T& Copy(const T& original, SceneObject* parent = nullptr) {
    return static_cast<T&>(CopyWithObject(original, parent));
}

}  // namespace tallivar
