#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

// Work that another thread does, and what the main thread is to do when that is finished.
class MainThreadItem {
public:
    explicit MainThreadItem(std::function<void()> finish) : finishHandle_(std::move(finish)) {}

    // Runs the action, the first time only.
    void Finished();

    // The one thing that another thread may touch.
    std::atomic<bool> isFinish = false;

private:
    std::function<void()> finishHandle_;
};

// Looks at its items once a frame, in order, and runs and drops those that are finished. It is for the main thread alone.
class MainThreadQueue : public SceneSingleton<MainThreadQueue> {
public:
    static std::string SingletonName() { return "_MainThreadQueue_"; }

    // An item is queued once, however often it is added.
    void AddThread(std::shared_ptr<MainThreadItem> item);
    void AddImmediatelyThread(std::shared_ptr<MainThreadItem> item);
    void RunAction(std::function<void()> action);
    void RemoveThread(const std::shared_ptr<MainThreadItem>& item);

    void OnFrame() override;

private:
    std::vector<std::shared_ptr<MainThreadItem>> items_;  // null where one has left
};

}  // namespace tallivar
