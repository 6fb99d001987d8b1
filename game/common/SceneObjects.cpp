/*
 * Walks and changes the tree of scene objects, and switches interface groups and pictures.
 * Searches and path building recurse over the live tree. Loops that activate, detach or visit
 * children run over the copy from GetAllChilds instead, because such calls can change the child
 * list under the loop. Entries of that copy are references that are tested before use, since a
 * child may be gone by its turn.
 */
#include "game/common/SceneObjects.h"

#include "engine/core/fields/FieldPath.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/Logger.h"
#include "game/common/Transforms.h"

namespace tallivar {
namespace {

// Climbs to the top first and appends names on the way back. The root's own name is left out, and
// the root itself gives an empty path. If `root` is null or no ancestor, the path starts at the
// topmost object.
std::string PathBelow(const SceneObject* root, const SceneObject* object, char separator) {
    if (!object || object == root) return {};
    const SceneObject* parent = object->Parent();
    return parent && parent != root ? PathBelow(root, parent, separator) + separator + object->Name() : object->Name();
}

}  // namespace

void SetActive(SceneObject* object, bool state, bool compatibilityMode) {
    if (!object) return;
    object->SetActive(state);
    // One child that is active by itself is enough to leave the children as they are. Deactivating
    // also stops here, so the children keep their own states.
    if (!state || !compatibilityMode || std::ranges::any_of(object->Children(), &SceneObject::IsActiveSelf)) return;
    for (const Ref<SceneObject>& child : GetAllChilds(*object)) SetActive(child.Get(), true);
}

void SetActiveChildren(SceneObject& object, bool state) {
    // Without compatibility mode, grandchildren keep their own states.
    for (const Ref<SceneObject>& child : GetAllChilds(object)) SetActive(child.Get(), state, false);
}

SceneObject& Instance(const SceneObject& original, SceneObject* parent) {
    SceneObject& copy = Copy(original, parent);
    ResetTransform(copy, original);
    return copy;
}

void CleanChildren(SceneObject* parent) {
    if (!parent) return;
    for (const Ref<SceneObject>& child : GetAllChilds(*parent)) {
        // Detaching first means that the parent has no old children left when this returns, even
        // though destruction comes later. New children can be added and counted right away.
        if (child) child->SetParent(nullptr);
        Destroy(child);
    }
}

void DestroyObjects(std::span<const Ref<SceneObject>> objects) {
    for (const Ref<SceneObject>& object : objects) Destroy(object);
}

SceneObject* FindChild(const SceneObject& object, std::string_view name) {
    return FindChild(object, [name](const SceneObject& child) { return child.Name() == name; });
}

SceneObject* FindChild(const SceneObject& object, ObjectTest matches) {
    for (SceneObject* child : object.Children()) {
        if (matches(*child)) return child;
        // A whole branch is searched before the next sibling, so a match deep below the first
        // child wins over the second child itself.
        if (SceneObject* deeper = FindChild(*child, matches)) return deeper;
    }
    return nullptr;
}

std::vector<SceneObject*> FindChilds(const SceneObject& object, std::string_view name) {
    return FindChilds(object, [name](const SceneObject& child) { return child.Name() == name; });
}

std::vector<SceneObject*> FindChilds(const SceneObject& object, ObjectTest matches) {
    std::vector<SceneObject*> found;
    for (SceneObject* child : object.Children()) {
        if (matches(*child)) found.push_back(child);
        // Matches are in the order in which FindChild tests objects, so the first entry is the one
        // that FindChild would return.
        std::ranges::copy(FindChilds(*child, matches), std::back_inserter(found));
    }
    return found;
}

void FunToChilds(const SceneObject& object, FunctionRef<void(SceneObject&)> visit) {
    for (const Ref<SceneObject>& child : GetAllChilds(object)) {
        if (child) FunToChilds(*child, visit);
        // Tested again, because a visit further down may have destroyed this child.
        if (child) visit(*child);
    }
}

// The list comes from the pool and goes back when the result is destroyed. In a range-based for
// loop that is after the last pass, so nested calls each hold a list of their own.
Scratch<Ref<SceneObject>> GetAllChilds(const SceneObject& parent) {
    Scratch<Ref<SceneObject>> children;
    children->assign(parent.Children().begin(), parent.Children().end());
    return children;
}

std::string GetHierarchy(const SceneObject* object) { return PathBelow(nullptr, object, '\\'); }

std::string GetUIHierarchy(const SceneObject* object, const SceneObject* root) { return PathBelow(root, object, '/'); }

std::string DebugTransform(const SceneObject* object) { return object ? object->Path() + '/' : std::string(); }

void SendMessageByName(std::string_view objectName, std::string_view operation, std::span<const std::string> arguments) {
    const SceneObject* object = Scenes::FindNamed(objectName);
    if (!object) return;
    for (Component* component : object->GetAll<Component>()) {
        // An operation may remove components that come later in the list, so each one is tested
        // just before its call.
        if (!component->IsGone()) CallByName(ViewOf(*component), operation, arguments);
    }
}

void DisplayGroup(Group* group, bool enable) {
    if (!group) return;
    group->GetObject().SetActive(enable);
    group->SetInteractable(enable);
    group->SetBlocks(enable);
}

void DisplayAlpha(Group* group, bool enable) {
    // The alpha is set before the object is activated, so it already has its final value at that
    // moment.
    if (group) group->SetAlpha(enable ? 1 : 0);
    DisplayGroup(group, enable);
}

void ReplaceSprite(Picture& picture, AssetRef<Sprite> sprite) {
    picture.SetSprite(std::move(sprite));
    // Must follow SetSprite, because the size is taken from the sprite that the picture holds now.
    picture.SetNativeSize();
}

AssetRef<Sprite> ToSprite(const AnyAssetRef& asset) {
    AssetRef<Sprite> sprite = AssetRef<Sprite>::From(asset);
    // The logger is only fetched if the conversion failed. An empty asset counts as a failure too,
    // and is logged with an empty name.
    if (Logger* logger = sprite ? nullptr : Logger::Instance()) {
        // The asset is no texture that could become a sprite.
        logger->LogError("想要转换成Sprite的Texture不为Texture类型，转换失败,Texture名称为" + (asset ? asset.GetAsset()->Name() : ""));
    }
    return sprite;
}

}  // namespace tallivar
