#pragma once

#include <set>

#include "engine/core/Event.h"
#include "game/config/unlock/UnlockContext.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

struct EnhanceTemplateVO;

// Determines which enhancements can appear in a run. An enhancement can have a condition, a price in the handbook, both or neither. Once
// bought or granted, it is unlocked whatever its condition.
class EnhanceUnlockManager : public GameManagerBase<EnhanceUnlockManager>, public IEnhanceService {
public:
    // Return whether an enhancement's condition is met, whether its price is paid, and whether both are true. An id without a row in the
    // table is never paid, and so never usable
    bool IsUnlockedEnhance(int enhanceId) const;
    bool IsPurchaseEnhance(int enhanceId) const;
    bool IsUsable(int enhanceId) const { return IsUnlockedEnhance(enhanceId) && IsPurchaseEnhance(enhanceId); }
    bool IsEnhanceUnlock(int id) const override { return IsUnlockedEnhance(id); }

    // Gives the player an enhancement without payment. Returns false if the player already had it
    bool UnlockEnhance(int enhanceId, bool showUnlockReward = true);
    bool RepairRewardEnhanceSilently(int enhanceId);
    // Raised with the enhancement's id when one that has a price is unlocked.
    Event<int> OnEnhanceUnlocked;

    // Returns the ids of the items in the draw pool whose enhancement has its condition met and its price paid
    std::set<int> BuildEligibleRandomStuffIdsAtBattleStart() const;
    void ApplyEligibilityToRandomPool(bool resetCounts) const;

    // Shows the player all enhancements without a price whose condition has been met since the start of the program, each once. Called when
    // an achievement is claimed.
    void ShowAutoUnlockedEnhances();

    void Init() override;
    void PostLoadInit() override;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    bool CanShowAutoUnlockedReward(const EnhanceTemplateVO& row) const;
    void SeedAutoUnlockedFromCurrentState();

    std::set<int> manualUnlocked_;
    std::set<int> autoUnlocked_;  // enhancements that the player was told about, or that were unlocked at the program's start; not saved
    bool autoUnlockSeeded_ = false;
};

}  // namespace tallivar
