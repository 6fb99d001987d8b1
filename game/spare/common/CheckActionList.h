#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>

namespace tallivar {

// Queues of actions that run one after the other, such as notices that must not cover each other. Each action receives a function to call
// when it is done, at once or later. Only then does the next action with the same key start.
class CheckActionList {
public:
    using CheckActionEnd = std::function<void()>;
    using Action = std::function<void(CheckActionEnd)>;

    static void AddAction(const std::string& key, Action action);

private:
    struct Queue {
        std::deque<Action> waiting;
        int begun = 0, ended = 0;
    };

    static void RunNext(const std::string& key);

    std::map<std::string, Queue> queues_;
};

}  // namespace tallivar
