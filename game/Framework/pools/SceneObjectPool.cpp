/*
 * Makes the copies for pools, and ties an object's deactivation to its return: spawning subscribes
 * `TakeBack` to the marker's event, and despawning unsubscribes it.
 */
#include "game/Framework/pools/SceneObjectPool.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Copy.h"

namespace tallivar {

REGISTER(PoolGameObject);

CopySource::CopySource(const SceneObject* prefab, SceneObject* parent) : prefab_(prefab), parent_(parent) {
    if (!prefab) Log::Error("prefab不能为空");  // the template is missing
}

SceneObject* CopySource::MakeCopy() const { return prefab_ ? &Copy(*prefab_, Parent()) : nullptr; }

void SelfReturningPool::OnObjectSpawned(const Ref<SceneObject>& object) {
    object->GetOrAdd<PoolGameObject>().disableEvent.Add(this, &SelfReturningPool::TakeBack);
    // `Spawn` has already counted this object, so the first one gets index 1.
    object->SetSiblingIndex(ActiveCount());
    object->SetActive(true);
}

void SelfReturningPool::OnObjectDeSpawned(const Ref<SceneObject>& object) {
    // Unsubscribing comes first, so that `SetActive(false)` doesn't lead back into `TakeBack`.
    if (PoolGameObject* marker = object->Get<PoolGameObject>()) marker->disableEvent.Remove(this, &SelfReturningPool::TakeBack);
    object->SetActive(false);
}

}  // namespace tallivar
