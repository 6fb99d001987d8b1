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

    // Runs the action that belongs to this work. Further calls do nothing.
    void Finished();

    // Set by the other thread when the work is done. That thread may use no other member.
    std::atomic<bool> isFinish = false;

private:
    std::function<void()> finishHandle_;
};

// Checks its items once a frame, in order, and runs and removes the finished ones. Use it on the main thread only.
class MainThreadQueue : public SceneSingleton<MainThreadQueue> {
public:
    static std::string SingletonName() { return "_MainThreadQueue_"; }

    // Adds an item to the queue. If it is already there, nothing happens.
    void AddThread(std::shared_ptr<MainThreadItem> item);
    void AddImmediatelyThread(std::shared_ptr<MainThreadItem> item);
    void RunAction(std::function<void()> action);
    void RemoveThread(const std::shared_ptr<MainThreadItem>& item);

    void OnFrame() override;

private:
    std::vector<std::shared_ptr<MainThreadItem>> items_;  // null for removed items
};

}  // namespace tallivar
