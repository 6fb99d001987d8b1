/*
 * Holds items until their flag `isFinish` is set and then runs their actions in `OnFrame`, in the
 * order of the list.
 */
#include "game/Framework/ticks/MainThreadQueue.h"

#include "engine/core/Log.h"
#include "game/common/Lists.h"

namespace tallivar {

void MainThreadItem::Finished() {
    // The action is taken out before it runs, so it can't run again from within itself.
    if (const std::function<void()> action = std::exchange(finishHandle_, nullptr)) action();
}

void MainThreadQueue::AddThread(std::shared_ptr<MainThreadItem> item) { AddCE(items_, item); }

void MainThreadQueue::AddImmediatelyThread(std::shared_ptr<MainThreadItem> item) {
    if (item) item->isFinish = true;
    AddThread(std::move(item));
}

void MainThreadQueue::RunAction(std::function<void()> action) { AddImmediatelyThread(std::make_shared<MainThreadItem>(std::move(action))); }

// Leaves a null instead of erasing, so that the indexes in `OnFrame` stay valid if an action
// removes items.
void MainThreadQueue::RemoveThread(const std::shared_ptr<MainThreadItem>& item) { std::ranges::replace(items_, item, nullptr); }

// Items that are added by an action are processed in the same frame.
void MainThreadQueue::OnFrame() {
    for (size_t index = 0; index < items_.size(); ++index) {
        if (!items_[index] || !items_[index]->isFinish) continue;
        const std::shared_ptr<MainThreadItem> item = std::move(items_[index]);
        Guarded("An action of the main thread's queue", [&] { item->Finished(); });
    }
    std::erase(items_, nullptr);
}

}  // namespace tallivar
