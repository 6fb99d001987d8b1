#pragma once

#include <deque>
#include <optional>
#include <set>

#include "game/config/enums/HubKinds.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// Presents each place on the square once, when it is unlocked. A place is a candidate until its condition is met. It then waits in a queue,
// which is saved, and is recorded in the player's profile when its window opens.
class FirstTimeUnlockManager : public GameManagerBase<FirstTimeUnlockManager> {
public:
    // Adds newly unlocked places to the queue, and starts the next presentation unless one is running. To be called whenever the square
    // comes to the front.
    void TryUnlock();
    // Called by the window to end its presentation. The next one waits for `TryUnlock`.
    void PlayerOver();

    std::optional<GeneralFunctionUnlockType> Playing() const { return playing_; }
    const std::deque<GeneralFunctionUnlockType>& Waiting() const { return waiting_; }

    void RefreshUnlockSet();
    void PostLoadInit() override { RefreshUnlockSet(); }

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    void PlayUnlockShow();

    std::set<GeneralFunctionUnlockType> candidates_;
    std::deque<GeneralFunctionUnlockType> waiting_;
    std::optional<GeneralFunctionUnlockType> playing_;
};

}  // namespace tallivar
