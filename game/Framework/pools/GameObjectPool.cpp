/*
 * Lends out copies of scene objects by key and reuses those that are inactive. `made_` lists
 * copies whether or not they are in use, so lending and collecting move nothing between lists: the
 * object's own active flag decides. The `CreateGameObject` overloads all go through
 * `CreateGameObjectFirst`, and collecting deactivates an object and parks it below the pool.
 */
#include "game/Framework/pools/GameObjectPool.h"

#include "engine/core/scene/Copy.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/common/Lists.h"

namespace tallivar {
namespace {

bool IsInUse(const Ref<SceneObject>& object) { return object && object->IsActiveSelf(); }

}  // namespace

// Until the returned object is active it counts as free, and another call with this key can return
// it again.
SceneObject& GameObjectPool::CreateGameObjectFirst(std::string_view key, const SceneObject& original) {
    if (const auto made = made_.find(key); made != made_.end()) {
        // Destroyed objects also count as not in use. Without this step, the search below could
        // pick an empty reference and dereference it.
        std::erase_if(made->second, [](const RefBase& object) { return !object; });
        const auto free = std::ranges::find_if_not(made->second, IsInUse);
        if (free != made->second.end()) return **free;
    }
    SceneObject& copy = Copy(original, nullptr);
    made_[std::string(key)].push_back(copy);
    return copy;
}

SceneObject& GameObjectPool::CreateGameObject(std::string_view key, const SceneObject& original) {
    return CreateGameObject(key, original, [](SceneObject&) {});
}

SceneObject& GameObjectPool::CreateGameObject(std::string_view key, const SceneObject& original, FunctionRef<void(SceneObject&)> prepare) {
    SceneObject& object = CreateGameObjectFirst(key, original);
    // Preparing comes before activation, so that components which react to being enabled find the
    // object in its new place.
    prepare(object);
    object.SetActive(true);
    return object;
}

SceneObject& GameObjectPool::CreateGameObject(std::string_view key, const SceneObject& original, Vec3 position, Quat rotation,
                                              SceneObject* parent) {
    return CreateGameObject(key, original, [&](SceneObject& object) {
        object.SetPosition(position);
        object.SetRotation(rotation);
        object.SetParent(parent);
    });
}

void GameObjectPool::CollectGameObject(SceneObject& object) {
    if (std::ranges::any_of(made_, [&](const auto& made) { return ListContains(made.second, Ref(object)); })) Shelve(object);
}

void GameObjectPool::CollectGameObject(std::string_view key) {
    const auto made = made_.find(key);
    if (made == made_.end()) return;
    // Deactivating an object can run code that uses this pool again, so the loop goes over a
    // separate list and checks each object anew.
    for (const Ref<SceneObject>& object : ToRecyclableList(made->second)) {
        if (IsInUse(object)) Shelve(*object);
    }
}

void GameObjectPool::CollectGameObject(std::string_view key, float delay) {
    if (CoroutineManager* host = CoroutineManager::instance()) host->StartManagedCoroutine(CollectAfter(std::string(key), delay));
}

bool GameObjectPool::IsNotUse(std::string_view key) const {
    const auto made = made_.find(key);
    return made == made_.end() || std::ranges::none_of(made->second, IsInUse);
}

bool GameObjectPool::IsAllNotUse() const {
    return std::ranges::all_of(made_, [this](const auto& made) { return IsNotUse(made.first); });
}

void GameObjectPool::Clear(std::string_view key) {
    const auto made = made_.find(key);
    if (made == made_.end()) return;
    for (const Ref<SceneObject>& object : made->second) Destroy(object);
    // The entry goes last and by iterator, because `ClearAll` passes a view of the key stored in
    // it.
    made_.erase(made);
}

void GameObjectPool::ClearAll() {
    while (!made_.empty()) Clear(made_.begin()->first);
}

void GameObjectPool::Shelve(SceneObject& object) {
    object.SetActive(false);
    object.SetParent(&GetObject());
}

// Owns its key, since the caller's text may be gone after the delay. It collects what is in use by
// then, including objects lent out in the meantime.
Routine GameObjectPool::CollectAfter(std::string key, float delay) {
    co_await Seconds(delay);
    CollectGameObject(key);
}

}  // namespace tallivar
