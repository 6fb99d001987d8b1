#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

// Scene objects by key, for code without a pool of its own. An object is in use while its own active flag is on. A collected one waits
// below the pool and survives scene loads; one in use lives wherever its user put it, and dies with that scene.
class GameObjectPool : public SceneSingleton<GameObjectPool> {
public:
    void Init() override { Scenes::Keep(GetObject().Root()); }

    // A free object of the key, as it was left, or else a new copy of `original`. All but the first activate it, after it is prepared
    SceneObject& CreateGameObjectFirst(std::string_view key, const SceneObject& original);
    SceneObject& CreateGameObject(std::string_view key, const SceneObject& original);
    SceneObject& CreateGameObject(std::string_view key, const SceneObject& original, FunctionRef<void(SceneObject&)> prepare);
    SceneObject& CreateGameObject(std::string_view key, const SceneObject& original, Vec3 position, Quat rotation, SceneObject* parent);

    // Taking back one, or all of a key, now or after scaled seconds. What the pool never made is left alone
    void CollectGameObject(SceneObject& object);
    void CollectGameObject(std::string_view key);
    void CollectGameObject(std::string_view key, float delay);

    bool IsNotUse(std::string_view key) const;
    bool IsAllNotUse() const;

    // Destroying, also what is in use
    void Clear(std::string_view key);
    void ClearAll();

private:
    void Shelve(SceneObject& object);
    Routine CollectAfter(std::string key, float delay);

    std::map<std::string, std::vector<Ref<SceneObject>>, std::less<>> made_;
};

}  // namespace tallivar
