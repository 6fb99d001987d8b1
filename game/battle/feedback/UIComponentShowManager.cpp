/*
 * Keeps a list of UI objects, each with the caller and the key it was shown for. Showing, moving
 * and finding use both, while hiding uses the caller alone. An object can disappear while its
 * entry remains, so a search skips entries without an object, and the same pair can then be shown
 * again.
 */
#include "game/battle/feedback/UIComponentShowManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/assets/IAssetCache.h"
#include "game/assets/UILoadManager.h"

namespace tallivar {
namespace {

void ReturnOrDestroy(const Ref<SceneObject>& object) {
    if (!object) return;
    if (const IAssetCache* cached = object->Get<IAssetCache>()) return cached->onDespawn.Raise();
    Destroy(object);
}

}  // namespace

REGISTER(UIComponentShowManager);

SceneObject* UIComponentShowManager::ShowComponentInPos(Vec3 worldPos, const Object* caller, std::string_view key) {
    if (SceneObject* shown = GetExitComponent(caller, key)) return shown;
    SceneObject* object = UILoadManager::instance()->CreateAsset(key, this);
    if (!object) return nullptr;

    // The parent is set first, because keeping the local values under a new parent can move the
    // object on the screen. The position is final only after that.
    object->SetParent(&EffectLayer(), Keep::LocalValues);
    PlaceOverWorldPoint(*object, worldPos);
    shown_.push_back({caller, std::string(key), object});
    return object;
}

void UIComponentShowManager::UpdateComponentPos(Vec3 worldPos, const Object* caller, std::string_view key) {
    if (SceneObject* object = GetExitComponent(caller, key)) PlaceOverWorldPoint(*object, worldPos);
}

SceneObject* UIComponentShowManager::GetExitComponent(const Object* caller, std::string_view key) const {
    const auto found =
        std::ranges::find_if(shown_, [&](const Shown& shown) { return shown.caller == Ref(caller) && shown.key == key && shown.object; });
    return found == shown_.end() ? nullptr : found->object.Get();
}

void UIComponentShowManager::HideComponentBuyCaller(const Object* caller) {
    for (auto found = shown_.begin(); (found = std::ranges::find(shown_, Ref(caller), &Shown::caller)) != shown_.end();) {
        // The entry is erased before the object is returned, and each search starts from the
        // beginning, so that a handler of `onDespawn` can change the list without breaking this
        // loop.
        const Ref<SceneObject> object = found->object;
        shown_.erase(found);
        ReturnOrDestroy(object);
    }
}

void UIComponentShowManager::ClearUI() {
    // The list is emptied first, so the loop runs over entries that no handler can change.
    for (const Shown& shown : std::exchange(shown_, {})) ReturnOrDestroy(shown.object);
}

}  // namespace tallivar
