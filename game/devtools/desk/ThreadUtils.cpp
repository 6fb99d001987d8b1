/*
 * Queues slow chores for one worker thread and watches each from a main-thread coroutine, with a
 * future carrying the chore's end or exception across.
 */
#include "game/devtools/desk/ThreadUtils.h"

#include "game/Framework/routines/CoroutineManager.h"

namespace tallivar {
namespace {

Routine Await(std::future<void> outcome, std::function<void()> then) {
    do {
        co_await NextFrame();
    } while (outcome.wait_for(std::chrono::seconds(0)) != std::future_status::ready);
    // Throws what the chore threw, so `then` is skipped after a failure.
    outcome.get();
    if (then) then();
}

}  // namespace

void ThreadUtils::AddAction(std::function<void()> chore, std::function<void()> then) {
    ThreadUtils& self = The<ThreadUtils>();
    std::packaged_task<void()> task(std::move(chore));
    CoroutineRunner::instance()->RunCoroutine(Await(task.get_future(), std::move(then)));

    const std::lock_guard lock(self.mutex_);
    self.chores_.push_back(std::move(task));
    self.hasChores_.notify_one();
}

void ThreadUtils::Work(const std::stop_token& stop) {
    std::unique_lock lock(mutex_);
    // After a stop request the wait returns whether chores remain, so the loop ends only with an
    // empty queue.
    while (hasChores_.wait(lock, stop, [this] { return !chores_.empty(); })) {
        std::packaged_task<void()> chore = std::move(chores_.front());
        chores_.pop_front();
        lock.unlock();
        chore();
        lock.lock();
    }
}

}  // namespace tallivar
