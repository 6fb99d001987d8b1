#pragma once

#include <set>

#include "engine/core/Event.h"
#include "game/config/unlock/UnlockContext.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

struct EnhanceTemplateVO;

// Which enhancements can turn up in a run. One may have a condition to be met, a price in the handbook, both or neither; one that was
// bought or granted is open whatever its condition.
class EnhanceUnlockManager : public GameManagerBase<EnhanceUnlockManager>, public IEnhanceService {
public:
    // Its condition, its price, and both. An id without a row isn't bought, and so never usable
    bool IsUnlockedEnhance(int enhanceId) const;
    bool IsPurchaseEnhance(int enhanceId) const;
    bool IsUsable(int enhanceId) const { return IsUnlockedEnhance(enhanceId) && IsPurchaseEnhance(enhanceId); }
    bool IsEnhanceUnlock(int id) const override { return IsUnlockedEnhance(id); }

    // Granting one, which takes no payment. False if the player had it already
    bool UnlockEnhance(int enhanceId, bool showUnlockReward = true);
    bool RepairRewardEnhanceSilently(int enhanceId);
    // Only for those with a price.
    Event<int> OnEnhanceUnlocked;

    // The draws whose enhancements are usable
    std::set<int> BuildEligibleRandomStuffIdsAtBattleStart() const;
    void ApplyEligibilityToRandomPool(bool resetCounts) const;

    // Shows the free ones whose condition has come true since the start, each once. A claimed achievement calls it.
    void ShowAutoUnlockedEnhances();

    void Init() override;
    void PostLoadInit() override;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    bool CanShowAutoUnlockedReward(const EnhanceTemplateVO& row) const;
    void SeedAutoUnlockedFromCurrentState();

    std::set<int> manualUnlocked_;
    std::set<int> autoUnlocked_;  // shown, or open from the start; not saved
    bool autoUnlockSeeded_ = false;
};

}  // namespace tallivar
