#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/core/time/Task.h"
#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// Finds the sounds that a scene or a template will play, and loads them: a sound that still loads is not played.
class BattleAudioWarmup {
public:
    static void CollectAudioIdsFromGameObject(const SceneObject& root, IdSet& ids);
    static void CollectAudioIdsFromObjectGraph(ValueView root, IdSet& ids);
    // All loaded scenes, and what their materials sound like when they meet. Refused while the run is running, unless the answer is
    // remembered from before.
    static void CollectSceneAudioIds(IdSet& ids, std::string_view context);

    // Loads those that `loaded` doesn't hold, adds them to it and answers how many they were. An error is logged, and adds nothing.
    // `loaded` must be a member of the owner.
    static Task<int> PreloadNew(IdSet ids, IdSet* loaded, const Object& owner);
    static Task<> WarmupSceneAudioAsync(Ref<const Object> owner, std::function<void(float)> onProgress = {});
};

}  // namespace tallivar
