#pragma once

#include <string>

#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Marks a scene as a level, and hides the placeholder that shows authors where the game will be.
class LevelObject : public Component {
public:
    static void Describe(Fields<LevelObject>& f);

    Ref<SceneObject> fakeObj;

    // A place for code to store the next scene. The main scene's marker has its own.
    static inline std::string waitingSceneName;
    static void CleanWaitingSceneName() { waitingSceneName.clear(); }

    // For levels that are opened before the start-up has finished. Nothing needs to be done at present.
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
