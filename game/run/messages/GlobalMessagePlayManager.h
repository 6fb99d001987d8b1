#pragma once

#include <deque>
#include <optional>
#include <set>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/routines/CoroutineManager.h"

namespace tallivar {

// Shows battle messages in the top view, one after another and each for its own time.
class GlobalMessagePlayManager : public Object {
public:
    // Queues a sequence of message rows.
    void PlayData(const std::vector<int>& messageIds);
    void AdvanceToNextMessage();
    // Completes the line if it is still being typed, else advances. False while idle.
    bool OnUserClickAdvance();
    // Empties the queue and closes the view.
    void Stop();
    // While anybody holds them, messages wait unseen. The one that was being shown begins anew afterwards.
    void Hold(const RefBase& owner, bool hold);

    std::optional<int> CurrentMessage() const { return queue_.empty() ? std::nullopt : std::optional(queue_.front()); }

private:
    void ShowCurrent();
    Routine AutoAdvance(float seconds);

    std::deque<int> queue_;  // the first is being shown
    ManagedCoroutine autoAdvance_;
    std::set<RefBase> holders_;
};

// Defined beside the top view. The second answers whether the line was still being typed
void ShowTopBattleMessage(int messageId);
bool CompleteTopBattleMessage();
void HideTopBattleMessage();

}  // namespace tallivar
