#pragma once

#include <deque>
#include <optional>
#include <set>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/routines/CoroutineManager.h"

namespace tallivar {

// Shows battle messages above all other views, one after another, each for its own duration.
class GlobalMessagePlayManager : public Object {
public:
    // Queues the messages in these rows of the table of battle messages.
    void PlayData(const std::vector<int>& messageIds);
    void AdvanceToNextMessage();
    // Completes the message if it is still being typed, otherwise shows the next one. False if there is no message.
    bool OnUserClickAdvance();
    // Removes all messages that wait, and closes the view that shows them.
    void Stop();
    // Holds back the messages for this owner, or ends that. While there is any owner, messages are hidden and wait. Afterwards the current
    // message is shown again from its start.
    void Hold(const RefBase& owner, bool hold);

    std::optional<int> CurrentMessage() const { return queue_.empty() ? std::nullopt : std::optional(queue_.front()); }

private:
    void ShowCurrent();
    Routine AutoAdvance(float seconds);

    std::deque<int> queue_;  // the first is being shown
    ManagedCoroutine autoAdvance_;
    std::set<RefBase> holders_;
};

// Functions of the view that shows battle messages. `CompleteTopBattleMessage` returns whether the line was still being typed
void ShowTopBattleMessage(int messageId);
bool CompleteTopBattleMessage();
void HideTopBattleMessage();

}  // namespace tallivar
