#include "game/spare/common/CheckActionList.h"

#include "engine/core/The.h"

namespace tallivar {

void CheckActionList::AddAction(const std::string& key, Action action) {
    The<CheckActionList>().queues_[key].waiting.push_back(std::move(action));
    RunNext(key);
}

void CheckActionList::RunNext(const std::string& key) {
    Queue& queue = The<CheckActionList>().queues_[key];
    if (queue.begun != queue.ended || queue.waiting.empty()) return;
    const Action action = std::move(queue.waiting.front());
    queue.waiting.pop_front();

    // If an action reports its end twice, that must not end the next action too.
    action([key, turn = ++queue.begun] {
        int& ended = The<CheckActionList>().queues_[key].ended;
        ended = std::max(ended, turn);
        RunNext(key);
    });
}

}  // namespace tallivar
