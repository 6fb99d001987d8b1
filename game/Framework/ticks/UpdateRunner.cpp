/*
 * Calls registered items in frames and physics steps from one list, in which no entry changes its
 * index during a pass. `OnFrame` and `OnStep` first let `ApplyRequests` carry out pending changes
 * and close the gaps, then `Pass` walks the entries. Each item knows its runner, its place in the
 * list and its state, so removal needs no search and the item's destructor can take it out. An
 * entry's `life` decides whether its item may be called.
 */
#include "game/Framework/ticks/UpdateRunner.h"

#include "engine/core/Log.h"
#include "engine/core/time/Time.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/common/Lists.h"
#include "game/devtools/stats/BattleRuntimeStats.h"

namespace tallivar {
namespace {

constexpr int passFailed = -1;

}  // namespace

IUpdateable::~IUpdateable() {
    if (runner_) runner_->Drop(*this);
}

// Items may outlive the runner. This resets their `runner_`, so that their destructors don't reach
// for it.
UpdateRunner::~UpdateRunner() { ClearUpdateable(); }

void UpdateRunner::AddUpdateable(IUpdateable* item) {
    if (!item) return;
    if (item->runner_ && item->runner_ != this) item->runner_->Drop(*item);
    if (!item->runner_) {
        item->runner_ = this;
        item->place_ = static_cast<int>(entries_.size());
        item->listing_ = Listing::Joining;
        entries_.push_back({item});
    }
    // An item that was leaving in this pass gets its old place back. A new one stays `Joining`
    // during a pass and is `Listed` at once outside of it.
    if (item->listing_ == Listing::Leaving || !isIterating_) item->listing_ = Listing::Listed;
    entries_[item->place_].life = LifeOf(*item);
    hasRequests_ |= item->listing_ == Listing::Joining;
}

void UpdateRunner::RemoveUpdateable(IUpdateable* item) {
    if (!item || item->runner_ != this) return;
    if (!isIterating_ || item->listing_ == Listing::Joining) return Drop(*item);
    item->listing_ = Listing::Leaving;
    // An empty key stops further calls in this pass, while the entry keeps the place in case the
    // item is added again.
    entries_[item->place_].life = {};
    hasRequests_ = true;
}

void UpdateRunner::ClearUpdateable() {
    for (const Entry& entry : entries_) {
        if (entry.item) Drop(*entry.item);
    }
    lastProcessed_ = lastSkipped_ = lastFixedProcessed_ = 0;
}

void UpdateRunner::ClearRemoveList() {
    for (const Entry& entry : entries_) {
        if (entry.item && entry.item->listing_ == Listing::Leaving) AddUpdateable(entry.item);
    }
}

void UpdateRunner::ClearNullObj() {
    for (const Entry& entry : entries_) {
        if (entry.item && !LifeOf(*entry.item).Lives()) Drop(*entry.item);
    }
}

void UpdateRunner::ClearBattleUpdateables() {
    // Destroyed items must go first, since `StopIfNotRunning` is called on those that remain.
    ClearNullObj();
    for (const Entry& entry : entries_) {
        if (entry.item && entry.item->StopIfNotRunning()) Drop(*entry.item);
    }
}

int UpdateRunner::CurrentUpdateableCount() const {
    const auto isListed = [](const Entry& entry) { return entry.item && entry.item->listing_ != Listing::Joining; };
    return static_cast<int>(std::ranges::count_if(entries_, isListed));
}

int UpdateRunner::BattleUpdateableCount() const { return static_cast<int>(BattleItems().size()); }

std::string UpdateRunner::GetBattleUpdateableDebugSummary(int maxTypes) const {
    std::vector<std::string> names, types;
    for (const IUpdateable* item : BattleItems()) AddCE(types, names.emplace_back(NameOf(typeid(*item))));

    // At least one type is shown. With 4 types and `maxTypes` 2, `leftOut` is 2, and the text ends
    // in "...+2types".
    const int leftOut = static_cast<int>(types.size()) - std::max(maxTypes, 1);
    if (leftOut > 0) types.resize(types.size() - leftOut);
    for (std::string& type : types) type = Format("{0}:{1}", type, std::ranges::count(names, type));
    if (leftOut > 0) types.push_back(Format("...+{0}types", leftOut));
    return ToStringJoin(types, ", ");
}

// Returns how many items `tick` reports as updated. After an exception the pass still counts as running, so that changes wait for the next
// one.
template <class Tick>
int UpdateRunner::Pass(Tick tick) {
    isIterating_ = true;
    int ticked = 0;
    size_t index = 0;
    try {
        for (const size_t count = entries_.size(); index < count; ++index) {
            // Fetched anew for each index, because an item that adds others can make the vector
            // move its entries.
            const Entry& entry = entries_.data()[index];
            if (entry.life.Lives()) ticked += tick(*entry.item);
        }
    } catch (...) {
        const IUpdateable* culprit = entries_[index].item;
        Log::Caught(culprit ? NameOf(typeid(*culprit)) : "An item of the tick list");
        return passFailed;
    }
    isIterating_ = false;
    return ticked;
}

void UpdateRunner::OnFrame() {
    ApplyRequests();
    const int listed = static_cast<int>(entries_.size());
    // The flags are read through a reference, so a run that stops in the middle of the pass stops
    // the fight's remaining items.
    const int ticked = Pass([&flags = BattleFlags::Now(), deltaTime = Time::Delta()](IUpdateable& item) {
        if (!flags.isRunning && item.StopIfNotRunning()) return false;
        item.HandleUpdate(deltaTime);
        return true;
    });
    if (ticked == passFailed) return;
    lastProcessed_ = ticked;
    lastSkipped_ = listed - ticked;
    BattleRuntimeStats::RecordUpdateRunnerTick(lastProcessed_, lastSkipped_);
}

void UpdateRunner::OnStep() {
    ApplyRequests();
    if (BattleFlags::Now().isStartBattle && !BattleFlags::Now().isRunning) return;
    const int ticked = Pass([deltaTime = Time::Delta()](IUpdateable& item) {
        item.HandleFixedUpdate(deltaTime);
        return true;
    });
    if (ticked == passFailed) return;
    lastFixedProcessed_ = ticked;
    BattleRuntimeStats::RecordFixedUpdateRunnerTick(ticked);
}

// The memory of a destroyed component still exists for a while. An item that isn't an Object counts as existing while it is in the list.
ObjectKey UpdateRunner::LifeOf(const IUpdateable& item) const {
    const Object* object = dynamic_cast<const Object*>(&item);
    return object ? object->Identity() : Identity();
}

void UpdateRunner::Drop(IUpdateable& item) {
    // Erasing the entry would shift the `place_` of all items behind it.
    entries_[item.place_] = {};
    item.runner_ = nullptr;
    hasRequests_ = true;
}

void UpdateRunner::ApplyRequests() {
    isIterating_ = false;
    if (!hasRequests_) return;
    int kept = 0;
    // Entries are copied because the loop writes into the list it reads. `kept` never passes the
    // reading position: item, gap, item become places 0 and 1, and the size 2.
    for (const Entry entry : entries_) {
        if (!entry.item) continue;
        if (entry.life.Lives()) {
            entry.item->listing_ = Listing::Listed;
            entry.item->place_ = kept;
            entries_[kept++] = entry;
        } else {
            entry.item->runner_ = nullptr;
        }
    }
    entries_.resize(kept);
    hasRequests_ = false;
}

std::vector<const IUpdateable*> UpdateRunner::BattleItems() const {
    std::vector<const IUpdateable*> items;
    for (const auto& [item, life] : entries_) {
        // `LifeOf` is asked instead of the stored key, so an item whose removal is pending still
        // counts.
        if (item && item->listing_ != Listing::Joining && LifeOf(*item).Lives() && item->StopIfNotRunning()) items.push_back(item);
    }
    return items;
}

}  // namespace tallivar
