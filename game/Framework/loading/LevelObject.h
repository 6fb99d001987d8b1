#pragma once

#include <string>

#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Marks a scene as a level, and hides `fakeObj` when the scene is loaded: an object that only authors are meant to see.
class LevelObject : public Component {
public:
    static void Describe(Fields<LevelObject>& f);

    Ref<SceneObject> fakeObj;

    // Stores the name of the scene to load next. Nothing reads it at present. `MainSceneLevelObject` has a separate one.
    static inline std::string waitingSceneName;
    static void CleanWaitingSceneName() { waitingSceneName.clear(); }

    // Empty functions for levels that are opened before the start-up has finished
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
