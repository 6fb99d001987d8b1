/*
 * Moves each place from `candidates_` through `waiting_` to `playing_`, so that one announcement
 * is open at a time. The candidates are derived from the profile and the queue, so
 * `RefreshUnlockSet` has to run after both are loaded.
 */
#include "game/state/progress/FirstTimeUnlockManager.h"

#include <algorithm>

#include "game/config/rows/NoticeTables.h"
#include "game/state/Needs.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/UnlockManager.h"

namespace tallivar {
namespace {

struct SavedQueue {
    static void Describe(Fields<SavedQueue>& f) { f("SaveWaitPlayingList", &SavedQueue::waiting); }

    std::deque<GeneralFunctionUnlockType> waiting;
};

}  // namespace

void FirstTimeUnlockManager::RefreshUnlockSet() {
    const auto& presented = PlayerManager::Instance()->PlayerData().unlockedFunctions;
    candidates_.clear();
    for (const FirstTimeUnlockShowVO* row : FirstTimeUnlockShowCfg::Instance().ConfigList()) {
        // A place that is still waiting is left out as well, or it would be queued twice.
        if (!presented.contains(row->unlockType) && std::ranges::count(waiting_, row->unlockType) == 0) candidates_.insert(row->unlockType);
    }
}

void FirstTimeUnlockManager::TryUnlock() {
    // Loops over a copy, because the body erases from `candidates_`.
    for (const GeneralFunctionUnlockType function : std::set(candidates_)) {
        const FirstTimeUnlockShowVO* row = FirstTimeUnlockShowCfg::Instance().GetData(function);
        if (!row || !UnlockManager::Instance()->IsUnlock(row->unlockCondition)) continue;
        candidates_.erase(function);
        waiting_.push_back(function);
        MarkDirty();
    }
    if (!playing_ && !waiting_.empty()) PlayUnlockShow();
}

void FirstTimeUnlockManager::PlayUnlockShow() {
    playing_ = waiting_.front();
    waiting_.pop_front();
    MarkDirty();
    // Recorded as soon as the announcement opens. The place has just left the saved queue, so from
    // here on only the profile keeps it from being announced again.
    PlayerManager::Instance()->AddUnlockedFunction(*playing_);
    OpenFunctionUnlockWindow(*playing_);
}

void FirstTimeUnlockManager::PlayerOver() {
    // A second call finds `playing_` empty and changes nothing.
    if (std::exchange(playing_, std::nullopt)) MarkDirty();
}

void FirstTimeUnlockManager::OnExpose(UserSaveData& leaf) {
    if (!waiting_.empty()) WriteEntry(leaf, "FirstTimeUnlockManager", SavedQueue{waiting_});
}

void FirstTimeUnlockManager::OnDeExpose(const ISaveData& leaf) {
    SavedQueue saved;
    ReadEntry(leaf, "FirstTimeUnlockManager", saved);
    waiting_ = std::move(saved.waiting);
}

}  // namespace tallivar
