#pragma once

#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/battle/timeline/GameTimelines.h"

namespace tallivar {

class Director;

ENUM_NAMES(GameTimelineType, GameOver, GameClear, GameGuide, GameReset, GameBalance, PlayerBeDamaged, PlayerDead, SceneEnter);

struct GameTimelineInfo {
    static void Describe(Fields<GameTimelineInfo>& f);

    GameTimelineType gameTimelineType{};
    Ref<Director> playableDirector;
};

// Plays the cutscenes of a scene by their type, and reverts changes that would last beyond their end. Types without a timeline are ignored.
//
// Never call `instance()`: it would register an empty manager in place of the next scene's. Use GameTimelines.h.
class GameTimelineManager final : public SceneSingleton<GameTimelineManager> {
public:
    static constexpr int TimelineTimeScalePriority = 1;

    static void Describe(Fields<GameTimelineManager>& f);

    // The scene's timelines. If a type has several entries, the last one applies.
    std::vector<GameTimelineInfo> gameTimeLines;

    void PlayGameTimeline(GameTimelineType type);
    void PauseGameTimeline(GameTimelineType type);
    // Stops a timeline. Running clips are first set to their end, so that they restore what they changed
    void StopGameTimeline(GameTimelineType type);
    void StopAllGameTimelines();

    // HasActiveTimeline returns whether a timeline is playing or paused. IsPlayingCutscene does too, but ignores the flash after a hit
    bool HasActiveTimeline() const;
    bool IsPlayingCutscene() const;

    void ResetAllRuntimeState();
    void ResetDeathPresentation();
    // Ends the run at the player's wish. Called by markers in timelines.
    void GiveUpRun();

private:
    Director* DirectorOf(GameTimelineType type) const;
};

}  // namespace tallivar
