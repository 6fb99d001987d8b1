/*
 * Plays the directors of an object by index and passes the time scale on to them. OnCreated
 * collects them, and their order in that list gives the indices. Play selects the current one, on
 * which Pause, Resume, Stop and the skip then act. Play and SetTimeScale both end in ApplyRate, so
 * a newly started timeline takes on the present rate too.
 */
#include "game/battle/timeline/TimelineManager.h"

#include <algorithm>
#include <optional>
#include <string_view>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/PlayableDirectorSkip.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/Needs.h"
#include "game/common/Timelines.h"
#include "game/ui/components/Needs.h"

namespace tallivar {

void TimelineManager::Describe(Fields<TimelineManager>& f) {
    f.Operation("StartPlay", &TimelineManager::StartPlay);
    f.Operation("PlayNextPlayableDirector", &TimelineManager::PlayNextPlayableDirector);
    f.Operation("PlayLastPlayableDirector", &TimelineManager::PlayLastPlayableDirector);
    f.Operation("SkipPlayableDirector", &TimelineManager::SkipPlayableDirector);
    f.Operation("Pause", &TimelineManager::Pause);
    f.Operation("Resume", &TimelineManager::Resume);
    f.Operation("Stop", &TimelineManager::Stop);
    f.Operation("AllUIDisplay", &TimelineManager::AllUIDisplay);
}
REGISTER(TimelineManager);

void TimelineManager::OnCreated() {
    for (Director* director : GetObject().AllInChildren<Director>()) directors_.push_back(director);
}

bool TimelineManager::HasActiveTimeline() const {
    return std::ranges::any_of(directors_, [](const Ref<Director>& director) { return director && director->HasGraph(); });
}

void TimelineManager::Play(int index) {
    // An invalid index throws before currentIndex_ changes, so the earlier selection stays.
    directors_.at(index)->Play();
    currentIndex_ = index;
    ApplyRate();
}

void TimelineManager::PlayNextPlayableDirector() {
    // Of three timelines, the last has index 2 and fails 2 < 2, so nothing happens. Without
    // timelines 0 < -1 is false as well, because the count is a signed int.
    if (currentIndex_ < TimelineCount() - 1) Play(currentIndex_ + 1);
}

void TimelineManager::PlayLastPlayableDirector() {
    if (currentIndex_ > 0) Play(currentIndex_ - 1);
}

void TimelineManager::SkipPlayableDirector(int index) {
    if (PlayableDirectorSkip* skip = Current().Get<PlayableDirectorSkip>()) skip->Skip();
    Current().Stop();
    Play(index);
}

void TimelineManager::Pause() { Current().Pause(); }
void TimelineManager::Resume() { Current().Resume(); }

void TimelineManager::Stop() {
    Current().SetTime(0);
    // Applies the first frame to the animated objects, which setting the time alone doesn't do. It
    // has to happen before the director is stopped.
    Current().Evaluate();
    Current().Stop();
}

void TimelineManager::BindObject(int index, std::string_view name, SceneObject* object) {
    BindTracksByNameRecursive(*directors_.at(index), name, object);
}

void TimelineManager::AllUIDisplay(bool isShow) { ShowBattleHud(isShow); }

void TimelineManager::SetTimeScale(std::optional<float> scale, int priority) {
    ITimeScaleObj::SetTimeScale(scale, priority);
    ApplyRate();
}

void TimelineManager::ApplyRate() {
    const float rate = TimeScaleRate();
    for (const Ref<Director>& director : directors_) {
        if (!director) continue;
        // The list holds only directors that were paused below at rate 0. std::erase removes all
        // equal entries, so a director that is listed twice is resumed once.
        if (rate != 0 && std::erase(pausedByTimescale_, director) > 0) director->Resume();
        director->SetRootSpeed(rate);
        // If the rate is set to 0 again, a director that is already paused isn't listed a second
        // time.
        if (rate != 0 || director->IsPaused()) continue;
        pausedByTimescale_.push_back(director);
        director->Pause();
    }
}

void SkipToTimeline(Component& timelineManager, int index) {
    auto* timelines = dynamic_cast<TimelineManager*>(&timelineManager);
    // The range is checked here because SkipPlayableDirector stops the current timeline before its
    // call of Play could throw.
    if (timelines && index >= 0 && index < timelines->TimelineCount()) timelines->SkipPlayableDirector(index);
}

}  // namespace tallivar
