#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace tallivar {

class SceneObject;

struct Scene {
    std::string name;
    std::vector<SceneObject*> roots;  // Owned; Lifecycle destroys them.
};

// The loaded scenes, behind the interface of Scenes. The program begins with an empty scene without a name.
struct SceneList {
    SceneList() { loaded.push_back(std::make_unique<Scene>()); }
    ~SceneList();

    // The scene that was last loaded with SceneMode::Single, which replaced all others.
    Scene& Main() { return *loaded.front(); }
    // The roots of the scenes in order of loading, then the objects that Scenes::Keep keeps alive.
    std::vector<SceneObject*> Roots() const;

    std::vector<std::unique_ptr<Scene>> loaded;
    Scene kept;
    std::uint64_t treeVersion = 1;
};

}  // namespace tallivar
