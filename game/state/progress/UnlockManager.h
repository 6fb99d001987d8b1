#pragma once

#include "game/config/unlock/UnlockListener.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// Checks whether the player has completed or claimed the achievements that an `UnlockFormula` requires. Used for everything that has to be
// earned.
class UnlockManager : public GameManagerBase<UnlockManager> {
public:
    bool IsUnlock(const UnlockFormula& formula) const;

    // Add and remove functions that are called whenever an achievement is completed or claimed while the formula is true. Unlike
    // `IsUnlock`, they ignore `globalUnlock`, with which developers unlock everything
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
