#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

// Scene objects by key, for code without its own pool. An object is in use while its own active flag is set. Returned objects wait below
// the pool and are kept when scenes are loaded. Objects in use are destroyed with the scene that they are in.
class GameObjectPool : public SceneSingleton<GameObjectPool> {
public:
    void Init() override { Scenes::Keep(GetObject().Root()); }

    // Returns a free object with this key, in its last state, or a new copy of `original`. All except the first function activate it after
    // preparing it
    SceneObject& CreateGameObjectFirst(std::string_view key, const SceneObject& original);
    SceneObject& CreateGameObject(std::string_view key, const SceneObject& original);
    SceneObject& CreateGameObject(std::string_view key, const SceneObject& original, FunctionRef<void(SceneObject&)> prepare);
    SceneObject& CreateGameObject(std::string_view key, const SceneObject& original, Vec3 position, Quat rotation, SceneObject* parent);

    // Return a single object or all with a key, now or after a number of scaled seconds. Objects that aren't from this pool are ignored
    void CollectGameObject(SceneObject& object);
    void CollectGameObject(std::string_view key);
    void CollectGameObject(std::string_view key, float delay);

    bool IsNotUse(std::string_view key) const;
    bool IsAllNotUse() const;

    // Destroy objects, including those in use
    void Clear(std::string_view key);
    void ClearAll();

private:
    void Shelve(SceneObject& object);
    Routine CollectAfter(std::string key, float delay);

    std::map<std::string, std::vector<Ref<SceneObject>>, std::less<>> made_;
};

}  // namespace tallivar
