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
    // Whether the condition is met, whether the price is paid, and both. An id without a row is never bought, and so never usable
    bool IsUnlockedEnhance(int enhanceId) const;
    bool IsPurchaseEnhance(int enhanceId) const;
    bool IsUsable(int enhanceId) const { return IsUnlockedEnhance(enhanceId) && IsPurchaseEnhance(enhanceId); }
    bool IsEnhanceUnlock(int id) const override { return IsUnlockedEnhance(id); }

    // Grants an enhancement without payment. False if the player already had it
    bool UnlockEnhance(int enhanceId, bool showUnlockReward = true);
    bool RepairRewardEnhanceSilently(int enhanceId);
    // Raised only for enhancements with a price.
    Event<int> OnEnhanceUnlocked;

    // The draws whose enhancements are usable
    std::set<int> BuildEligibleRandomStuffIdsAtBattleStart() const;
    void ApplyEligibilityToRandomPool(bool resetCounts) const;

    // Shows the free enhancements whose condition has been met since the start, each once. Called when an achievement is claimed.
    void ShowAutoUnlockedEnhances();

    void Init() override;
    void PostLoadInit() override;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    bool CanShowAutoUnlockedReward(const EnhanceTemplateVO& row) const;
    void SeedAutoUnlockedFromCurrentState();

    std::set<int> manualUnlocked_;
    std::set<int> autoUnlocked_;  // already shown, or unlocked at the start; not saved
    bool autoUnlockSeeded_ = false;
};

}  // namespace tallivar
