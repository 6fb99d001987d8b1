#pragma once

// Helpers for scene objects. All functions accept null pointers.
//   activating   SetActive, SetActiveChildren, IsActive
//   creating     Instance, SetInstancesNumber, GetOrAddComponent
//   destroying   CleanChildren, DestroyObjects
//   searching    IsChild, FindInParents, FindChild, FindChilds, FunToChilds, GetAllChilds, GetComponentsInSubset
//   names        GetHierarchy, GetUIHierarchy, DebugTransform, SendMessageByName
//   display      DisplayGroup, DisplayAlpha, ReplaceSprite, ToSprite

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

// Activates or deactivates an object. In compatibility mode, activating an object whose children are all inactive activates the children
// too, and so on downwards. SceneObject::SetActive never does that.
void SetActive(SceneObject* object, bool state, bool compatibilityMode = true);
void SetActiveChildren(SceneObject& object, bool state);
inline bool IsActive(const SceneObject* object) { return object && object->IsActive(); }
inline bool IsActive(const Component* component) { return component && component->Enabled() && component->GetObject().IsActive(); }

// Copies an object and makes the copy a child of `parent`. The copy has the original's local position, rotation and scale, even if its own
// components change them on creation.
SceneObject& Instance(const SceneObject& original, SceneObject* parent);
// Copies an object, makes the copy a child of `parent`, and returns the copy's component of type T, or null if it has none.
template <class T>
T* Instance(const SceneObject& original, SceneObject* parent) {
    return Instance(original, parent).Get<T>();
}

// Makes the list contain exactly this number of copies of `original`. Destroyed copies are removed, surplus ones at the end are destroyed,
// and missing ones are created.
template <std::derived_from<Component> T>
void SetInstancesNumber(std::vector<Ref<T>>& list, const T* original, int number, SceneObject* parent) {
    if (!original) return Log::Error("预制体为空");  // there is no prefab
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

// Destroys all children. They are detached at once, and destroyed at the end of the frame.
void CleanChildren(SceneObject* parent);
void DestroyObjects(std::span<const Ref<SceneObject>> objects);

// Returns whether `child` is the parent itself or anywhere below it.
inline bool IsChild(const SceneObject* parent, const SceneObject* child) { return parent && child && child->IsWithin(*parent); }
// Returns the first T on the object or one of its parents, active or not.
template <class T>
T* FindInParents(const SceneObject* object) {
    return object ? object->InParents<T>(Inactive::Too) : nullptr;
}

// `FindChild` and `FindChilds` search everything below the object, depth first, but not the object itself.
using ObjectTest = FunctionRef<bool(const SceneObject&)>;
SceneObject* FindChild(const SceneObject& object, std::string_view name);
SceneObject* FindChild(const SceneObject& object, ObjectTest matches);
std::vector<SceneObject*> FindChilds(const SceneObject& object, std::string_view name);
std::vector<SceneObject*> FindChilds(const SceneObject& object, ObjectTest matches);
// Calls the function for all objects below this one, children before their parent. The function may move or destroy them.
void FunToChilds(const SceneObject& object, FunctionRef<void(SceneObject&)> visit);
// Searches all objects below the parent, and appends the first T of each to the list.
template <class T>
void GetComponentsInSubset(std::vector<T*>& list, const SceneObject& parent) {
    for (const SceneObject* child : parent.Children()) {
        if (T* found = child->Get<T>()) list.push_back(found);
        GetComponentsInSubset(list, *child);
    }
}
// Returns a copy of the list of direct children, for loops that may change it.
Scratch<Ref<SceneObject>> GetAllChilds(const SceneObject& parent);

// Return an object's path: "Root\Panel\Button" for messages, "Panel/Button" from the given root, and "Root/Panel/Button/".
std::string GetHierarchy(const SceneObject* object);
std::string GetUIHierarchy(const SceneObject* object, const SceneObject* root);
std::string DebugTransform(const SceneObject* object);
// Calls a function by its name on all components of the named object that have described such an operation.
void SendMessageByName(std::string_view objectName, std::string_view operation, std::span<const std::string> arguments = {});

// Show or hide a group's object, and enable or disable its pointer input. `DisplayAlpha` also sets its alpha to 1 or 0.
void DisplayGroup(Group* group, bool enable);
void DisplayAlpha(Group* group, bool enable);
// Shows another drawing in a picture, and sets the picture's size to that of the drawing.
void ReplaceSprite(Picture& picture, AssetRef<Sprite> sprite);
// Returns the asset as a drawing, or null if it is something else.
AssetRef<Sprite> ToSprite(const AnyAssetRef& asset);

}  // namespace tallivar
