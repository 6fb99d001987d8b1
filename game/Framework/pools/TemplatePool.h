#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Event.h"

namespace tallivar {

// Base of pools that can release their unused objects.
class ReleasablePool : public Object {
public:
    // Destroys the unused objects. Those in use stay.
    virtual void Release() = 0;
};

// A pool that reuses objects in the order in which they were returned. It doesn't reset, move or activate them: its users do that in
// listeners to its events. `Handle` is a Ref or a shared_ptr to an object. Objects that were destroyed elsewhere are removed from the pool.
// When a pool is destroyed, objects in a scene stay there.
template <class Handle>
class TemplatePool : public ReleasablePool {
public:
    // Raised when an object is taken from the pool, after `OnObjectSpawned`, and when it is returned, before `OnObjectDeSpawned`. The key
    // with which it was spawned is assigned after the first event, and removed after the second.
    Event<Handle> OnObjectSpawn;
    Event<Handle> OnObjectDeSpawn;

    // Take an object from the pool, or create one. Null if that fails. With a key, the same object is returned until it is despawned
    Handle Spawn();
    Handle Spawn(std::string_view key);

    // Despawning. Returns false and does nothing if the object isn't in use. While all objects are being despawned, listeners must not
    // spawn new ones
    bool Despawn(Handle target, bool destroy = false);
    bool Despawn(std::string_view key) { return Despawn(KeyObject(key)); }
    void DespawnAllActiveObjects(bool destroy = false);
    // Separates the key from its object, which stays in use. The next `Spawn` with this key takes another object.
    void CleanKeyObject(std::string_view key) {
        std::erase_if(keys_, [&](const Keyed& keyed) { return keyed.key == key; });
    }

    // Destroy unused objects, oldest first, until none or only `limitCount` are left. A limit below 1 does nothing. Returns whether any
    // object was destroyed
    void Release() override { DestroyWaiting(waiting_.size()); }
    bool ReleaseWithLimitCount(int limitCount);

    // Queries. Active objects are in the order of spawning, without those that were destroyed elsewhere
    const std::vector<Handle>& ActiveObjects() const {
        std::erase_if(active_, IsNone);
        return active_;
    }
    int ActiveCount() const { return CountLiving(active_); }
    int DeactiveCount() const { return CountLiving(waiting_); }
    int TotalCount() const { return ActiveCount() + DeactiveCount(); }
    bool ContainsActive(const Handle& target) const { return Holds(active_, target); }
    bool ContainsInactive(const Handle& target) const { return Holds(waiting_, target); }
    bool Contains(const Handle& target) const { return ContainsActive(target) || ContainsInactive(target); }
    bool ContainsKey(std::string_view key) const { return static_cast<bool>(KeyObject(key)); }

protected:
    virtual Handle CreateInstance() = 0;
    virtual void DestroyInstance(const Handle& target) = 0;
    virtual void OnObjectSpawned(const Handle& target) {}
    virtual void OnObjectDeSpawned(const Handle& target) {}

    // Counts an object that was created elsewhere as in use, so that it can be returned to this pool.
    void CountAsLent(Handle target) { active_.push_back(std::move(target)); }

private:
    struct Keyed {
        std::string key;
        Handle object;
    };

    // Returns whether the object no longer exists. A destroyed `KeshLogic` stays in memory while somebody holds it, so its state is checked
    // too.
    static bool IsNone(const Handle& handle) {
        if constexpr (requires { handle->IsDistroyed(); })
            return !handle || handle->IsDistroyed();
        else
            return !handle;
    }
    static bool Holds(const std::vector<Handle>& list, const Handle& target) {
        return !IsNone(target) && std::find(list.begin(), list.end(), target) != list.end();
    }
    static int CountLiving(const std::vector<Handle>& list) { return static_cast<int>(list.size() - std::ranges::count_if(list, IsNone)); }
    Handle TakeOldestWaiting();
    Handle KeyObject(std::string_view key) const;
    void DestroyWaiting(size_t count);

    mutable std::vector<Handle> active_;
    std::vector<Handle> waiting_;  // unused objects, oldest first; not a deque, because that would allocate
    std::vector<Keyed> keys_;
};

// A pool for objects that aren't in a scene. It creates them with their default constructor.
template <class T>
class ClassPool : public TemplatePool<std::shared_ptr<T>> {
    std::shared_ptr<T> CreateInstance() override { return std::make_shared<T>(); }
    void DestroyInstance(const std::shared_ptr<T>&) override {}
};

template <class Handle>
Handle TemplatePool<Handle>::Spawn() {
    std::erase_if(active_, IsNone);
    Handle object = TakeOldestWaiting();
    if (!object) object = CreateInstance();
    if (!object) return object;
    active_.push_back(object);
    OnObjectSpawned(object);
    OnObjectSpawn.Raise(object);
    return object;
}

template <class Handle>
Handle TemplatePool<Handle>::Spawn(std::string_view key) {
    if (Handle held = KeyObject(key)) return held;
    const Handle object = Spawn();
    CleanKeyObject(key);
    if (ContainsActive(object)) keys_.push_back({std::string(key), object});
    return object;
}

template <class Handle>
bool TemplatePool<Handle>::Despawn(Handle target, bool destroy) {
    std::erase_if(active_, IsNone);
    if (std::erase(active_, target) == 0) return false;
    OnObjectDeSpawn.Raise(target);
    std::erase_if(keys_, [&](const Keyed& keyed) { return keyed.object == target; });
    if (IsNone(target)) return true;  // a listener has destroyed it
    if (destroy) {
        DestroyInstance(target);
    } else {
        OnObjectDeSpawned(target);
        waiting_.push_back(std::move(target));
    }
    return true;
}

template <class Handle>
void TemplatePool<Handle>::DespawnAllActiveObjects(bool destroy) {
    while (!active_.empty()) Despawn(active_.front(), destroy);
}

template <class Handle>
bool TemplatePool<Handle>::ReleaseWithLimitCount(int limitCount) {
    const int surplus = DeactiveCount() - limitCount;
    if (limitCount <= 0 || surplus <= 0) return false;
    DestroyWaiting(surplus);
    return true;
}

template <class Handle>
Handle TemplatePool<Handle>::TakeOldestWaiting() {
    std::erase_if(waiting_, IsNone);
    if (waiting_.empty()) return {};
    Handle oldest = std::move(waiting_.front());
    waiting_.erase(waiting_.begin());
    return oldest;
}

template <class Handle>
Handle TemplatePool<Handle>::KeyObject(std::string_view key) const {
    const auto found = std::ranges::find(keys_, key, &Keyed::key);
    return found == keys_.end() || IsNone(found->object) ? Handle() : found->object;
}

template <class Handle>
void TemplatePool<Handle>::DestroyWaiting(size_t count) {
    for (; count > 0; --count) {
        if (const Handle oldest = TakeOldestWaiting()) DestroyInstance(oldest);
    }
}

}  // namespace tallivar
