#pragma once

#include <string>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/Framework/ticks/IUpdateable.h"

namespace tallivar {

// The game's tick list: every item gets each frame and each physics step, in the order of adding. Frames pass over the items of a fight
// unless the run is running; physics steps go to all items, or to none while a started run stands still.
// An item that throws ends its pass.
class UpdateRunner : public SceneSingleton<UpdateRunner> {
public:
    ~UpdateRunner() override;

    // Outside a pass both act at once. During one they wait for the next, but a removed item isn't called any more. Null is ignored.
    void AddUpdateable(IUpdateable* item);
    void RemoveUpdateable(IUpdateable* item);

    // Tidying up, at once
    void ClearUpdateable();
    void ClearRemoveList();  // withdraws the removals that wait
    void ClearNullObj();
    void ClearBattleUpdateables();

    // For diagnostics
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

    // An item that has left leaves a hole until the next pass begins.
    struct Entry {
        IUpdateable* item = nullptr;
        // A pass asks nothing else: this is dead for a hole, for an item that is leaving, and for a destroyed object.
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
