// Stand-ins for what a run waits for: see battle/Needs.h and battle/run/RunNeeds.h. Whoever builds the real thing deletes its block.
#include <functional>
#include <utility>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/app/NotYet.h"
#include "game/battle/Needs.h"
#include "game/battle/run/RunNeeds.h"
#include "game/battle/run/VSBattleManager.h"
#include "game/battle/run/VSTimer.h"
#include "game/battle/run/waves/SurvivalTide.h"
#include "game/ui/hub/options/pages/LeaveFlows.h"

namespace tallivar {

namespace {

// At least a frame later, and only within the same run.
Task<> AnswerLater(float seconds, std::function<void()> answer) {
    const std::function<void()> guarded = VSBattleManager::instance()->WhileCurrent(std::move(answer));
    co_await Seconds(seconds);
    guarded();
}

Task<> LeaveTideLater(SurvivalTide& tide) {
    const VSTimer& clock = *VSBattleManager::CurrentSession()->Timer;
    co_await Until([&tide, &clock, end = clock.TotalTime() + 20] { return !tide.running || clock.TotalTime() >= end; });
    tide.OnEnd();
}

}  // namespace

// Timelines
void PlayGameTimeline(GameTimelineType type) {
    if (type != GameTimelineType::PlayerDead && type != GameTimelineType::GameBalance) return;
    AnswerLater(1.5f, [] {
        VSBattleManager& manager = *VSBattleManager::instance();
        if (manager.IsPlayerDeathSettling() || !manager.IsStartBattle()) manager.OnFailEndBattleEnd();
    });
}
void PlayGameBalanceTimeline() { PlayGameTimeline(GameTimelineType::GameBalance); }
void PlayCharacterTimeline(CharacterTotalController&, int index) {
    if (index == 0) AnswerLater(1, [] { Visitor::EventCenter()->PostEvent(ON_TELEPORT_OUT_END); });
}
void ResetDeathPresentation() {}
void ResetGameTimelineVolume() {}
void ResetGameTimelines() {}

// The windows of the run's course
void SetRoomTitleClosedCallback(std::function<void()> onClosed) {
    if (onClosed) AnswerLater(0, std::move(onClosed));
}
void OpenResultWindow(bool, const MarkStatistics&, std::function<void()> onClosed) { AnswerLater(0, std::move(onClosed)); }
void OpenReviveChoiceWindow() { NotYet("revive window"); }
void OpenBossBar(CharacterTotalController&) { NotYet("boss bar"); }
void OpenTideWindow(SurvivalTide& tide, bool) { LeaveTideLater(tide); }
void ShowTideBossCleared() {}
void BindSpecialAttackButton(HAtkSkillBase&) {}

// Drinks
void ApplyDrinkBuff(CharacterTotalController&) {}
void AddDrinkPlayTime(float) { NotYet("drinks"); }

// Achievements and battle messages
void FlushAchievementBatch() {}
void BindBattleMessages(BattleSession&) {}
void UnbindBattleMessages() {}

}  // namespace tallivar
