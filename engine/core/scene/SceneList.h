#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace tallivar {

class SceneObject;

struct Scene {
    std::string name;
    std::vector<SceneObject*> roots;  // Owned; Lifecycle ends them.
};

// The scenes that stand, behind the face that Scenes gives them. A run begins with one that is empty and has no name.
struct SceneList {
    SceneList() { loaded.push_back(std::make_unique<Scene>()); }
    ~SceneList();

    // The last one loaded as Single.
    Scene& Main() { return *loaded.front(); }
    // Those of the scenes in order of loading, then the kept ones.
    std::vector<SceneObject*> Roots() const;

    std::vector<std::unique_ptr<Scene>> loaded;
    Scene kept;
    std::uint64_t treeVersion = 1;
};

}  // namespace tallivar
