#pragma once

#include <string>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/Framework/ticks/IUpdateable.h"

namespace tallivar {

// Calls all registered items in each frame and in each physics step, in the order in which they were added. Items of a fight are skipped in
// frames in which the run isn't running. In physics steps either all items are called, or none while a started run is stopped. An exception
// in an item ends the current pass.
class UpdateRunner : public SceneSingleton<UpdateRunner> {
public:
    ~UpdateRunner() override;

    // Register and unregister an item. This takes effect at once, except while the items are being called: then an added item is first
    // called next time, and a removed one isn't called any more. Null is ignored.
    void AddUpdateable(IUpdateable* item);
    void RemoveUpdateable(IUpdateable* item);

    // Remove several items at once: all, the destroyed ones, or those of a fight
    void ClearUpdateable();
    void ClearRemoveList();  // doesn't remove anything, but cancels the removals that are still pending
    void ClearNullObj();
    void ClearBattleUpdateables();

    // Numbers for diagnostics: how many items are registered, called and skipped
    int CurrentUpdateableCount() const;
    int BattleUpdateableCount() const;
    std::string GetBattleUpdateableDebugSummary(int maxTypes) const;  // "Bolt:3, Warning:1, ...+2types"
    int LastUpdateProcessedCount() const { return lastProcessed_; }
    int LastUpdateSkippedCount() const { return lastSkipped_; }
    int LastFixedUpdateProcessedCount() const { return lastFixedProcessed_; }

    void OnFrame() override;
    void OnStep() override;

private:
    friend IUpdateable;
    using Listing = IUpdateable::Listing;

    // A removed item leaves an empty entry until the next pass begins.
    struct Entry {
        IUpdateable* item = nullptr;
        // Tells whether the item may still be called. False for an empty entry, an item that is being removed, and a destroyed object.
        ObjectKey life;
    };

    ObjectKey LifeOf(const IUpdateable& item) const;
    void Drop(IUpdateable& item);
    void ApplyRequests();
    std::vector<const IUpdateable*> BattleItems() const;
    template <class Tick>
    int Pass(Tick tick);

    std::vector<Entry> entries_;
    bool isIterating_ = false;
    bool hasRequests_ = false;
    int lastProcessed_ = 0, lastSkipped_ = 0, lastFixedProcessed_ = 0;
};

}  // namespace tallivar
