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

// Plays the fixed cutscenes of a scene by their type, and undoes what they leave behind. A type without a director is ignored.
//
// Never call `instance()`: it would register an empty manager in place of the next scene's. Use GameTimelines.h.
class GameTimelineManager final : public SceneSingleton<GameTimelineManager> {
public:
    static constexpr int TimelineTimeScalePriority = 1;

    static void Describe(Fields<GameTimelineManager>& f);

    // Of two entries for one type the later counts.
    std::vector<GameTimelineInfo> gameTimeLines;

    void PlayGameTimeline(GameTimelineType type);
    void PauseGameTimeline(GameTimelineType type);
    // Running clips are skipped first, so that they restore what they changed
    void StopGameTimeline(GameTimelineType type);
    void StopAllGameTimelines();

    // Whether any plays or is paused; and the same without the flash of a hit, which is no cutscene
    bool HasActiveTimeline() const;
    bool IsPlayingCutscene() const;

    void ResetAllRuntimeState();
    void ResetDeathPresentation();
    // For a marker to call.
    void LoseRun() { tallivar::LoseRun(); }

private:
    Director* DirectorOf(GameTimelineType type) const;
};

}  // namespace tallivar
