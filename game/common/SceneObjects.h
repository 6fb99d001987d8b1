#pragma once

// Everyday handling of scene objects. Whatever takes a pointer bears null.
//   switching    SetActive, SetActiveChildren, IsActive
//   making       Instance, SetInstancesNumber, GetOrAddComponent
//   destroying   CleanChildren, DestroyObjects
//   searching    IsChild, FindInParents, FindChild, FindChilds, FunToChilds, GetAllChilds, GetComponentsInSubset
//   naming       GetHierarchy, GetUIHierarchy, DebugTransform, SendMessageByName
//   showing      DisplayGroup, DisplayAlpha, ReplaceSprite, ToSprite

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Copy.h"
#include "game/common/SimplePool.h"

namespace tallivar {

class Group;
class Picture;
class Sprite;

// In compatibility mode, an object whose children are all switched off switches them on too, and so on downwards.
// The object's own SetActive never does that.
void SetActive(SceneObject* object, bool state, bool compatibilityMode = true);
void SetActiveChildren(SceneObject& object, bool state);
inline bool IsActive(const SceneObject* object) { return object && object->IsActive(); }
inline bool IsActive(const Component* component) { return component && component->Enabled() && component->GetObject().IsActive(); }

// A copy below the parent with the original's local values, even if its hooks have moved it.
SceneObject& Instance(const SceneObject& original, SceneObject* parent);
// The copy's component of that kind, or null.
template <class T>
T* Instance(const SceneObject& original, SceneObject* parent) {
    return Instance(original, parent).Get<T>();
}

// Makes the list hold exactly so many live copies of `original`: the dead are dropped, the last are destroyed, the missing are made.
template <std::derived_from<Component> T>
void SetInstancesNumber(std::vector<Ref<T>>& list, const T* original, int number, SceneObject* parent) {
    if (!original) return Log::Error("预制体为空");
    std::erase_if(list, [](const Ref<T>& copy) { return !copy; });
    for (; std::ssize(list) > std::max(number, 0); list.pop_back()) Destroy(list.back()->GetObject());
    while (std::ssize(list) < number) {
        T& copy = Copy(*original, parent);
        if (parent) copy.GetObject().SetName(Format("{0} id:{1}", original->ObjectName(), list.size()));
        list.push_back(copy);
    }
}

template <class T>
T& GetOrAddComponent(SceneObject& object) {
    return object.GetOrAdd<T>();
}
template <class T>
T& GetOrAddComponent(const Component& beside) {
    return beside.GetObject().GetOrAdd<T>();
}

// The children leave at once, and are destroyed at the end of the frame.
void CleanChildren(SceneObject* parent);
void DestroyObjects(std::span<const Ref<SceneObject>> objects);

// True for itself too.
inline bool IsChild(const SceneObject* parent, const SceneObject* child) { return parent && child && child->IsWithin(*parent); }
// On the object or the nearest above it, active or not.
template <class T>
T* FindInParents(const SceneObject* object) {
    return object ? object->InParents<T>(Inactive::Too) : nullptr;
}

// These see all that lies below the object, depth first, but not the object itself.
using ObjectTest = FunctionRef<bool(const SceneObject&)>;
SceneObject* FindChild(const SceneObject& object, std::string_view name);
SceneObject* FindChild(const SceneObject& object, ObjectTest matches);
std::vector<SceneObject*> FindChilds(const SceneObject& object, std::string_view name);
std::vector<SceneObject*> FindChilds(const SceneObject& object, ObjectTest matches);
// Children come before their parent, and may be moved or destroyed on the way.
void FunToChilds(const SceneObject& object, FunctionRef<void(SceneObject&)> visit);
// Appends the first T of each.
template <class T>
void GetComponentsInSubset(std::vector<T*>& list, const SceneObject& parent) {
    for (const SceneObject* child : parent.Children()) {
        if (T* found = child->Get<T>()) list.push_back(found);
        GetComponentsInSubset(list, *child);
    }
}
// The direct children as they stand now, for a walk that may change them.
Scratch<Ref<SceneObject>> GetAllChilds(const SceneObject& parent);

// "Root\Panel\Button", for messages; "Panel/Button", as a path from the root; "Root/Panel/Button/".
std::string GetHierarchy(const SceneObject* object);
std::string GetUIHierarchy(const SceneObject* object, const SceneObject* root);
std::string DebugTransform(const SceneObject* object);
// Calls a described operation on those components of the named object that have it.
void SendMessageByName(std::string_view objectName, std::string_view operation, std::span<const std::string> arguments = {});

// Shows or hides a group's object, and lets it take pointers or not. The second also sets its alpha to 1 or 0.
void DisplayGroup(Group* group, bool enable);
void DisplayAlpha(Group* group, bool enable);
// The picture takes the drawing's size too.
void ReplaceSprite(Picture& picture, AssetRef<Sprite> sprite);
// None for an asset that is no drawing.
AssetRef<Sprite> ToSprite(const AnyAssetRef& asset);

}  // namespace tallivar
