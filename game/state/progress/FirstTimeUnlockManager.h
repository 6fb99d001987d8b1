#pragma once

#include <deque>
#include <optional>
#include <set>

#include "game/config/enums/HubKinds.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// Shows an announcement for each place on the square, once, when it is unlocked. An unlocked place first waits in a queue, which is saved.
// When its announcement opens, it is recorded in the player's profile.
class FirstTimeUnlockManager : public GameManagerBase<FirstTimeUnlockManager> {
public:
    // Adds newly unlocked places to the queue, and opens the next announcement unless one is open. Must be called whenever the square comes
    // to the front.
    void TryUnlock();
    // Called by the announcement's window when it closes. The next announcement waits for another `TryUnlock`.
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
