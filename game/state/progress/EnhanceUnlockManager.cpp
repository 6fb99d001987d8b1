/*
 * Works out which enhancements are open and passes the result to the random pool. Grants are kept
 * in `manualUnlocked_`, which is saved, while `autoUnlocked_` only remembers what needs no further
 * announcement. After loading, `PostLoadInit` updates the pool and takes the current state as a
 * baseline. Each claimed achievement then leads to a comparison with that baseline, and only the
 * difference is shown.
 */
#include "game/state/progress/EnhanceUnlockManager.h"

#include "game/Framework/events/EventName.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/state/Needs.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/state/progress/goods/Amounts.h"

namespace tallivar {
namespace {

struct SavedEnhances {
    static void Describe(Fields<SavedEnhances>& f) { f("manualUnlocked", &SavedEnhances::manualUnlocked); }

    std::set<int> manualUnlocked;
};

const EnhanceTemplateVO* RowOfEnhance(int id) { return EnhanceTemplateCfg::Instance().GetData(id); }

}  // namespace

void EnhanceUnlockManager::Init() {
    Visitor::EventCenter()->AddListener(ACHIEVEMENT_CLAIMED, this, &EnhanceUnlockManager::ShowAutoUnlockedEnhances);
}

void EnhanceUnlockManager::PostLoadInit() {
    ApplyEligibilityToRandomPool(true);
    // Without this baseline, the enhancements that were already open would be announced as new.
    SeedAutoUnlockedFromCurrentState();
}

bool EnhanceUnlockManager::IsUnlockedEnhance(int enhanceId) const {
    if (enhanceId < 1) return false;
    // A grant counts before the table is consulted, so it overrides the condition.
    if (manualUnlocked_.contains(enhanceId)) return true;
    const EnhanceTemplateVO* row = RowOfEnhance(enhanceId);
    return row && (row->unlockCondition.IsEmpty() || UnlockManager::Instance()->IsUnlock(row->unlockCondition));
}

bool EnhanceUnlockManager::IsPurchaseEnhance(int enhanceId) const {
    const EnhanceTemplateVO* row = RowOfEnhance(enhanceId);
    return row && (row->handbookUnlockCostNum == 0 || manualUnlocked_.contains(enhanceId));
}

bool EnhanceUnlockManager::UnlockEnhance(int enhanceId, bool showUnlockReward) {
    if (!RowOfEnhance(enhanceId)) return false;
    // Must be read before the grant is stored, because afterwards the id counts as purchased. An
    // enhancement with a price of 0 is already purchased here, so it raises no event and opens no
    // window, but its progress is still posted.
    const bool wasPurchased = IsPurchaseEnhance(enhanceId);
    if (!RepairRewardEnhanceSilently(enhanceId)) return false;

    if (!wasPurchased) {
        OnEnhanceUnlocked.Raise(enhanceId);
        if (showUnlockReward && !IsRewardWindowOpen()) OpenRewardWindow({MakeStuffData(StuffType::Enhance, enhanceId, 1)}, nullptr);
    }
    PostGuarded(ACHIEVEMENT_UPDATE_PROGRESS, {.eventType = AchievementEventType::EnhanceUnlocked, .intParam = enhanceId});
    PostGuarded(ON_ENHANCE_UNLOCKED);
    return true;
}

bool EnhanceUnlockManager::RepairRewardEnhanceSilently(int enhanceId) {
    // `insert` reports false for an id that is already present, so a repeated grant neither marks
    // the save nor lets `UnlockEnhance` go on.
    if (enhanceId < 1 || !manualUnlocked_.insert(enhanceId).second) return false;
    MarkDirty();
    return true;
}

std::set<int> EnhanceUnlockManager::BuildEligibleRandomStuffIdsAtBattleStart() const {
    std::set<int> ids;
    for (const RandomStuffDataVO* draw : RandomStuffDataCfg::Instance().ConfigList()) {
        // The condition is tested on the enhancement, but the set collects the id of the draw row.
        if (IsUsable(draw->enhanceID)) ids.insert(draw->id);
    }
    return ids;
}

void EnhanceUnlockManager::ApplyEligibilityToRandomPool(bool resetCounts) const {
    RandomPoolManager::Instance()->ApplyEligibility(BuildEligibleRandomStuffIdsAtBattleStart());
    if (resetCounts) RandomPoolManager::Instance()->Reset();
}

void EnhanceUnlockManager::ShowAutoUnlockedEnhances() {
    // With no baseline there is nothing to compare with, so this call only records the current
    // state and shows nothing.
    if (!autoUnlockSeeded_) return SeedAutoUnlockedFromCurrentState();

    StuffList opened;
    for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) {
        // The order matters: an id is recorded only once it can be shown. If it were inserted
        // earlier, its later unlocking would go unannounced.
        const bool isNews = CanShowAutoUnlockedReward(*row) && autoUnlocked_.insert(row->id).second;
        if (isNews) opened.push_back(MakeStuffData(StuffType::Enhance, row->id, 1));
    }
    if (opened.empty()) return;
    if (IsRewardWindowOpen()) return AppendToRewardWindow(std::move(opened));
    OpenRewardWindow(std::move(opened), nullptr);
}

bool EnhanceUnlockManager::CanShowAutoUnlockedReward(const EnhanceTemplateVO& row) const {
    // Leaves out enhancements that were open from the start, must be paid for, or were granted
    // through `manualUnlocked_`.
    const bool opensByItself = row.handbookUnlockCostNum <= 0 && !row.unlockCondition.IsEmpty() && !manualUnlocked_.contains(row.id);
    return opensByItself && !row.enhanceTags.empty() && IsUsable(row.id);
}

void EnhanceUnlockManager::SeedAutoUnlockedFromCurrentState() {
    autoUnlockSeeded_ = true;
    autoUnlocked_.clear();
    for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) {
        if (CanShowAutoUnlockedReward(*row)) autoUnlocked_.insert(row->id);
    }
}

void EnhanceUnlockManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, "Snapshot", SavedEnhances{manualUnlocked_}); }

void EnhanceUnlockManager::OnDeExpose(const ISaveData& leaf) {
    SavedEnhances saved;
    ReadEntry(leaf, "Snapshot", saved);
    manualUnlocked_ = std::move(saved.manualUnlocked);
    // Keeps the rule of `RepairRewardEnhanceSilently` that stored ids start at 1, whatever the
    // save contains.
    std::erase_if(manualUnlocked_, [](int id) { return id < 1; });
}

}  // namespace tallivar
