/*
 * Plays queued message ids one after another, moved on by a timer or a click. The front id stays
 * in the queue while it is shown, so an empty queue means that nothing is playing.
 */
#include "game/run/messages/GlobalMessagePlayManager.h"

#include <string>
#include <utility>

#include "game/config/rows/NoticeTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {

void GlobalMessagePlayManager::PlayData(const std::vector<int>& messageIds) {
    const bool wasIdle = queue_.empty();
    queue_.insert(queue_.end(), messageIds.begin(), messageIds.end());
    // If something was playing, the new ids just wait behind it.
    if (wasIdle && !queue_.empty()) ShowCurrent();
}

void GlobalMessagePlayManager::AdvanceToNextMessage() {
    // The current message is the last one, so the view is closed too.
    if (queue_.size() < 2) return Stop();
    queue_.pop_front();
    ShowCurrent();
}

bool GlobalMessagePlayManager::OnUserClickAdvance() {
    if (queue_.empty()) return false;
    if (!CompleteTopBattleMessage()) AdvanceToNextMessage();
    return true;
}

void GlobalMessagePlayManager::Stop() {
    if (queue_.empty()) return;
    queue_.clear();
    autoAdvance_.Stop();
    HideTopBattleMessage();
}

void GlobalMessagePlayManager::Hold(const RefBase& owner, bool hold) {
    const bool wasHeld = !holders_.empty();
    hold ? void(holders_.insert(owner)) : void(holders_.erase(owner));
    // Only the first owner to hold and the last to let go change anything. With two owners,
    // releasing one leaves the messages hidden.
    if (holders_.empty() != wasHeld || queue_.empty()) return;
    autoAdvance_.Stop();
    hold ? HideTopBattleMessage() : ShowCurrent();
}

void GlobalMessagePlayManager::ShowCurrent() {
    if (!holders_.empty()) return;
    const BattleMessageVO* row = BattleMessageCfg::Instance().GetData(std::to_string(queue_.front()));
    const float seconds = row && row->time > 0 ? row->time : TallivarGameConfigSetting::instance()->battleMessageFallBackCloseTime;
    ShowTopBattleMessage(queue_.front());
    // Without this, the timer of a message skipped by a click would cut the next one short.
    autoAdvance_.Stop();
    autoAdvance_ = UICoroutineManager::instance()->StartManagedCoroutine(AutoAdvance(seconds));
}

Routine GlobalMessagePlayManager::AutoAdvance(float seconds) {
    co_await RealSeconds(seconds);
    AdvanceToNextMessage();
}

}  // namespace tallivar
