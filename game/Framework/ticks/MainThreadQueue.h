#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

// Work on another thread, together with an action for the main thread after it has finished.
class MainThreadItem {
public:
    explicit MainThreadItem(std::function<void()> finish) : finishHandle_(std::move(finish)) {}

    // Runs the action for the main thread. `MainThreadQueue` calls this once the other thread has finished its work. Further calls do
    // nothing.
    void Finished();

    // Set by the other thread when the work is done. That thread may use no other member.
    std::atomic<bool> isFinish = false;

private:
    std::function<void()> finishHandle_;
};

// Checks once a frame, in order, which of its items have finished their work on the other thread. It runs their actions and removes them.
// Use it on the main thread only.
class MainThreadQueue : public SceneSingleton<MainThreadQueue> {
public:
    static std::string SingletonName() { return "_MainThreadQueue_"; }

    // Add and remove items. An item is never in the queue twice. `AddImmediatelyThread` and `RunAction` are for actions that wait for no
    // other thread. They run at the queue's next `OnFrame`
    void AddThread(std::shared_ptr<MainThreadItem> item);
    void AddImmediatelyThread(std::shared_ptr<MainThreadItem> item);
    void RunAction(std::function<void()> action);
    void RemoveThread(const std::shared_ptr<MainThreadItem>& item);

    void OnFrame() override;

private:
    std::vector<std::shared_ptr<MainThreadItem>> items_;  // null for removed items
};

}  // namespace tallivar
