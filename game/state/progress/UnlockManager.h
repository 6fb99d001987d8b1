#pragma once

#include "game/config/unlock/UnlockListener.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// Tells whether a formula holds for what the player has achieved. Everything that has to be earned asks here.
class UnlockManager : public GameManagerBase<UnlockManager> {
public:
    bool IsUnlock(const UnlockFormula& formula) const;

    // A callback is called whenever an achievement is completed or claimed while its formula holds, whatever `globalUnlock` says
    void RegisterUnlockListener(const UnlockFormula& formula, UnlockCallback callback);
    void UnregisterUnlockListener(const UnlockFormula& formula) { unlockListener_.UnregisterListener(formula); }
    void CheckUnlocks();

    void Init() override;

    // A developer's switch that opens every gate. It is saved.
    bool globalUnlock = false;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    UnlockListener unlockListener_;
};

}  // namespace tallivar
