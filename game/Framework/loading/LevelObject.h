#pragma once

#include <string>

#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Marks a scene as a level, and hides the placeholder that stands in for the game while the scene is being laid out.
class LevelObject : public Component {
public:
    static void Describe(Fields<LevelObject>& f);

    Ref<SceneObject> fakeObj;

    // The scene that is to follow, for whoever has to remember one. The main scene's marker has its own.
    static inline std::string waitingSceneName;
    static void CleanWaitingSceneName() { waitingSceneName.clear(); }

    // Hooks for a level that was open before the start-up was over. There is nothing to do yet.
    static void CheckFramework() {}
    static void ReloadLevel() {}

    void OnCreated() override;
};

class MainSceneLevelObject : public LevelObject {
public:
    static inline std::string waitingSceneName;
    static void CleanWaitingSceneName() { waitingSceneName.clear(); }
};

}  // namespace tallivar
