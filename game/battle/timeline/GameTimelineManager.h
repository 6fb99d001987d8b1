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

// Plays a scene's cutscenes by their type, and reverts their lasting changes. Types without a director are ignored.
//
// Never call `instance()`: it would register an empty manager in place of the next scene's. Use GameTimelines.h.
class GameTimelineManager final : public SceneSingleton<GameTimelineManager> {
public:
    static constexpr int TimelineTimeScalePriority = 1;

    static void Describe(Fields<GameTimelineManager>& f);

    // If a type has several entries, the last one applies.
    std::vector<GameTimelineInfo> gameTimeLines;

    void PlayGameTimeline(GameTimelineType type);
    void PauseGameTimeline(GameTimelineType type);
    // Skips running clips to their end first, so that they restore what they changed
    void StopGameTimeline(GameTimelineType type);
    void StopAllGameTimelines();

    // True if a timeline is playing or paused. IsPlayingCutscene ignores the flash after a hit, which is no cutscene
    bool HasActiveTimeline() const;
    bool IsPlayingCutscene() const;

    void ResetAllRuntimeState();
    void ResetDeathPresentation();
    // For timeline markers.
    void LoseRun() { tallivar::LoseRun(); }

private:
    Director* DirectorOf(GameTimelineType type) const;
};

}  // namespace tallivar
