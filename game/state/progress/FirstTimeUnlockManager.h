#pragma once

#include <deque>
#include <optional>
#include <set>

#include "game/config/enums/HubKinds.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// Presents each place on the square once, when it opens. A place is a candidate until its condition holds, then waits its turn (also
// across a quit), and is noted in the player's profile when its window opens.
class FirstTimeUnlockManager : public GameManagerBase<FirstTimeUnlockManager> {
public:
    // Queues what has opened and, unless a presentation is running, starts the next. For whenever the square comes to the front.
    void TryUnlock();
    // The window ends its presentation with this. The next one waits for `TryUnlock`.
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
