#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>
#include <thread>

namespace tallivar {

// A worker thread for slow tasks. They run in the order of adding, and must use neither engine objects nor the log. When the engine shuts
// down, the remaining tasks are completed first.
class ThreadUtils {
public:
    // Runs a task on the worker thread. Then `then` is called on the main thread in a later frame. If the task throws, this is logged
    // instead.
    static void AddAction(std::function<void()> chore, std::function<void()> then = {});

private:
    void Work(const std::stop_token& stop);

    std::mutex mutex_;
    std::condition_variable_any hasChores_;
    std::deque<std::packaged_task<void()>> chores_;
    std::jthread worker_{[this](const std::stop_token& stop) { Work(stop); }};
};

}  // namespace tallivar
