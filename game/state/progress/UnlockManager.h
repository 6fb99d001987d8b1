#pragma once

#include "game/config/unlock/UnlockListener.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// Checks whether the player's achievements fulfil a formula. Used for everything that has to be earned.
class UnlockManager : public GameManagerBase<UnlockManager> {
public:
    bool IsUnlock(const UnlockFormula& formula) const;

    // Add and remove functions that are called whenever an achievement is completed or claimed while the formula is true. For them it
    // doesn't matter whether `globalUnlock` is set
    void RegisterUnlockListener(const UnlockFormula& formula, UnlockCallback callback);
    void UnregisterUnlockListener(const UnlockFormula& formula) { unlockListener_.UnregisterListener(formula); }
    void CheckUnlocks();

    void Init() override;

    // Whether everything is unlocked. A setting for developers, which is saved.
    bool globalUnlock = false;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    UnlockListener unlockListener_;
};

}  // namespace tallivar
