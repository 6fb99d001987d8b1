#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>
#include <thread>

namespace tallivar {

// One worker thread for slow chores. They run in the order of adding, and must touch neither engine objects nor the log.
// When the engine ends, those still waiting are done first.
class ThreadUtils {
public:
    // `then` is called on the game's thread, in a later frame. If the chore throws, that is logged instead.
    static void AddAction(std::function<void()> chore, std::function<void()> then = {});

private:
    void Work(const std::stop_token& stop);

    std::mutex mutex_;
    std::condition_variable_any hasChores_;
    std::deque<std::packaged_task<void()>> chores_;
    std::jthread worker_{[this](const std::stop_token& stop) { Work(stop); }};
};

}  // namespace tallivar
