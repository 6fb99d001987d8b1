#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/core/time/Task.h"
#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// Finds the sounds that a scene or a template will play, and loads them, because a sound that is still loading isn't played.
class BattleAudioWarmup {
public:
    static void CollectAudioIdsFromGameObject(const SceneObject& root, IdSet& ids);
    static void CollectAudioIdsFromObjectGraph(ValueView root, IdSet& ids);
    // Adds the ids of the sounds in all loaded scenes, and of those that their materials make when they touch. While the run is running,
    // only the result of an earlier search is used. Without one nothing is added, and a warning with `context`, the caller's name, is
    // logged.
    static void CollectSceneAudioIds(IdSet& ids, std::string_view context);

    // Loads the sounds that aren't in `loaded`, adds them to it, and returns their number. An error is logged, and nothing is added.
    // `loaded` must be a member of the owner.
    static Task<int> PreloadNew(IdSet ids, IdSet* loaded, const Object& owner);
    static Task<> WarmupSceneAudioAsync(Ref<const Object> owner, std::function<void(float)> onProgress = {});
};

}  // namespace tallivar
