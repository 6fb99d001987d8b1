/*
 * Finds directors by timeline type and starts, pauses or stops them. Each stop goes through
 * SkipAndStop. The two resets stop timelines first and then put back the shared looks that clips
 * may have left changed: the colours in both, the time scales and the zoom only in the full one.
 */
#include "game/battle/timeline/GameTimelineManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/PlayableDirectorSkip.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/timeline/GameTimelines.h"
#include "game/battle/timeline/TimelineLooks.h"
#include "game/run/VSBattleManager.h"

namespace tallivar {

namespace {

void SkipAndStop(Director* director) {
    if (!director) return;
    // Must come before Stop, because the skip is meant for clips that are still running. A
    // director without this component is just stopped.
    if (PlayableDirectorSkip* skip = director->Get<PlayableDirectorSkip>()) skip->Skip();
    director->Stop();
}

bool IsUnderWay(const GameTimelineInfo& info) { return info.playableDirector && info.playableDirector->HasGraph(); }

}  // namespace

void GameTimelineInfo::Describe(Fields<GameTimelineInfo>& f) {
    f("gameTimelineType", &GameTimelineInfo::gameTimelineType);
    f("playableDirector", &GameTimelineInfo::playableDirector);
}

void GameTimelineManager::Describe(Fields<GameTimelineManager>& f) {
    f("gameTimeLines", &GameTimelineManager::gameTimeLines);
    f.Operation("GiveUpRun", &GameTimelineManager::GiveUpRun);
}
REGISTER(GameTimelineManager);

Director* GameTimelineManager::DirectorOf(GameTimelineType type) const {
    Director* found = nullptr;
    for (const GameTimelineInfo& info : gameTimeLines) {
        // The search goes on after a match, so that a later entry wins. An entry without a
        // director is passed over: if a type is listed with A, B and then an empty reference, the
        // result is B.
        if (info.gameTimelineType == type && info.playableDirector) found = info.playableDirector.Get();
    }
    return found;
}

void GameTimelineManager::PlayGameTimeline(GameTimelineType type) {
    if (Director* director = DirectorOf(type)) director->Play();
}

void GameTimelineManager::PauseGameTimeline(GameTimelineType type) {
    if (Director* director = DirectorOf(type)) director->Pause();
}

void GameTimelineManager::StopGameTimeline(GameTimelineType type) { SkipAndStop(DirectorOf(type)); }

void GameTimelineManager::StopAllGameTimelines() {
    for (const GameTimelineInfo& info : gameTimeLines) {
        // Uses the entries themselves and not DirectorOf, so that a director hidden by a later
        // entry of the same type is stopped as well.
        if (IsUnderWay(info)) SkipAndStop(info.playableDirector.Get());
    }
}

bool GameTimelineManager::HasActiveTimeline() const { return std::ranges::any_of(gameTimeLines, IsUnderWay); }

bool GameTimelineManager::IsPlayingCutscene() const {
    return std::ranges::any_of(gameTimeLines, [](const GameTimelineInfo& info) {
        return info.gameTimelineType != GameTimelineType::PlayerBeDamaged && IsUnderWay(info);
    });
}

void GameTimelineManager::ResetAllRuntimeState() {
    StopAllGameTimelines();
    // Both calls pass no scale at the timelines' own priority, so they don't address scales that
    // other code sets at other priorities.
    TimeScaleManager::SetTimeScale(TimeScaleTag::All, std::nullopt, TimelineTimeScalePriority);
    TimeScaleManager::SetTimeScale(std::nullopt, TimelineTimeScalePriority);
    SetColourKey(neutralColourKey);
    SetTimelineZoom(0);
}

void GameTimelineManager::ResetDeathPresentation() {
    StopGameTimeline(GameTimelineType::PlayerDead);
    StopGameTimeline(GameTimelineType::GameOver);
    SetColourKey(neutralColourKey);
}

void GameTimelineManager::GiveUpRun() { VSBattleManager::instance()->GiveUp(); }

}  // namespace tallivar
