/*
 * Lets the rest of the game play and reset cutscenes without knowing the scene's manager. The
 * functions for game timelines ask for CurrentInstance, which may be null. Character timelines go
 * to the character's own TimelineManager instead, and a missing one can be replaced by its end
 * event.
 */
#include "game/battle/timeline/GameTimelines.h"

#include <functional>

#include "engine/core/Log.h"
#include "engine/core/time/Task.h"
#include "engine/core/time/Wait.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventKey.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/timeline/GameTimelineManager.h"
#include "game/battle/timeline/TimelineLooks.h"
#include "game/battle/timeline/TimelineManager.h"
#include "game/run/VSBattleManager.h"

namespace tallivar {

namespace {

Task<> PostInNextFrame(EventKey<> event) {
    // Made before the wait, so that it belongs to the battle manager of this moment. After the
    // wait, instance() could be a different one.
    const std::function<void()> post = VSBattleManager::instance()->WhileCurrent([event] { Visitor::EventCenter()->PostEvent(event); });
    co_await NextFrame();
    post();
}

}  // namespace

void PlayGameTimeline(GameTimelineType type) {
    if (GameTimelineManager* timelines = GameTimelineManager::CurrentInstance()) timelines->PlayGameTimeline(type);
}

void ResetDeathPresentation() {
    if (GameTimelineManager* timelines = GameTimelineManager::CurrentInstance()) timelines->ResetDeathPresentation();
}

void ResetGameTimelineVolume() { SetColourKey(neutralColourKey); }

void ResetGameTimelines() {
    if (GameTimelineManager* timelines = GameTimelineManager::CurrentInstance()) timelines->ResetAllRuntimeState();
}

void PlayCharacterTimeline(CharacterTotalController& total, CharacterTimeline timeline) {
    const int index = static_cast<int>(timeline);
    // The enum's value is the index. DeadTeleportOut is 2, so a character with two timelines fails
    // 2 < 2 and goes on to the substitute below.
    if (total.timelineManager && index < total.timelineManager->TimelineCount()) return total.timelineManager->Play(index);
    // A missing TeleportIn ends here, without a log entry or an event.
    if (timeline == CharacterTimeline::TeleportIn) return;

    Log::Error("{0} has no timeline {1}", total.ObjectName(), index);
    PostInNextFrame(timeline == CharacterTimeline::TeleportOut ? ON_TELEPORT_OUT_END : ON_DEAD_TELEPORT_OUT_END);
}

}  // namespace tallivar
