/*
 * Holds the rules of a single pass: which rewards can be claimed, how experience turns into levels
 * and what the rest of a level costs. Levels count from 0, and the exp in a level's row is what it
 * takes to leave that level. PreviewAddEXP does the arithmetic without changing the pass, and
 * AddEXP stores its end values, so an animated preview and the real gain agree.
 */
#include "game/meta/achievements/pass/BattlePassData.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields/Fields.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/state/progress/UnlockManager.h"

namespace tallivar {

void BattlePassData::Describe(Fields<BattlePassData>& f) {
    f("BattlePassID", &BattlePassData::battlePassID);
    f("isActive", &BattlePassData::isActive);
    f("Level", &BattlePassData::CurrentLevel);
    f("Exp", &BattlePassData::CurrentExp);
    f("isPurchased", &BattlePassData::IsPurchased);
    f("ClaimedNormalRewards", &BattlePassData::ClaimedNormalRewards);
    f("ClaimedPrimeRewards", &BattlePassData::ClaimedPrimeRewards);
}

const BattlePassVO* BattlePassData::Define() const { return BattlePassCfg::Instance().GetData(battlePassID); }

const std::vector<const BattlePassRewardVO*>& BattlePassData::LevelRewardDefines() const {
    return BattlePassRewardCfg::Instance().GetLevelRewards(battlePassID);
}

bool BattlePassData::IsUnlocked() const { return Define() && UnlockManager::Instance()->IsUnlock(Define()->unlockCondition); }

// IsUnlocked has to come first: it is false for a pass without a row, which keeps needPurchase
// from being read through a null pointer.
bool BattlePassData::CanLevelUp() const { return IsUnlocked() && (!Define()->needPurchase || IsPurchased) && !IsMaxLevel(); }

// ---- Rewards

std::optional<Stuff> BattlePassData::RewardAt(int level, bool isPrime) const {
    if (level < 0 || level >= LevelCount()) return std::nullopt;
    const BattlePassRewardVO& row = *LevelRewardDefines()[level];
    const Stuff reward = isPrime ? Stuff{row.primeRewardType, row.primeRewardID, row.primeRewardNum}
                                 : Stuff{row.normalRewardType, row.normalRewardID, row.normalRewardNum};
    return reward.num > 0 ? std::optional(reward) : std::nullopt;
}

bool BattlePassData::CanReward(int level, bool isPrime) const {
    // Reaching a level is enough, so level 0 can be claimed from the start. RewardAt also turns
    // down negative levels and empty rewards.
    return level <= CurrentLevel && (!isPrime || IsPurchased) && !IsClaimed(level, isPrime) && RewardAt(level, isPrime);
}

bool BattlePassData::HasReward() const {
    for (int level = 0; level <= CurrentLevel; ++level) {
        if (CanReward(level, false) || CanReward(level, true)) return true;
    }
    return false;
}

// ---- Experience

BattlePassExpPreview BattlePassData::PreviewAddEXP(float exp) const {
    BattlePassExpPreview preview{CurrentLevel, CurrentExp, std::max(0.f, exp), CurrentLevel, CurrentExp};
    if (preview.AddedExp <= 0 || !CanLevelUp()) return preview;

    const int top = LevelCount() - 1;
    int& level = preview.EndLevel;
    float& gathered = preview.EndExp;
    // Example: level 0 with 30 gathered, rows needing 100 and 50, a third level above them, and a
    // gain of 100. The first step fills 30 to 100 and leaves 30, the second goes from 0 to 30 of
    // 50, and the end is level 1 with 30.
    for (float left = preview.AddedExp; left > 0 && level < top;) {
        const auto need = static_cast<float>(std::max(LevelRewardDefines()[level]->exp, 0));
        const float missing = std::max(need - gathered, 0.f);
        // The second test covers float rounding: gathered + left can round up to need although
        // left is below missing, and the level then counts as complete.
        if (left < missing && gathered + left < need) {
            preview.Steps.push_back({level, gathered, gathered + left, need, false});
            gathered += left;
            break;
        }
        preview.Steps.push_back({level, need > 0 ? gathered : 0, need, need, true});
        // A level that needs 0 has nothing missing, so it is completed without using up any of the
        // gain.
        left -= missing;
        gathered = 0;
        ++level;
    }
    preview.ReachedMaxLevel = level >= top;
    return preview;
}

void BattlePassData::AddEXP(float exp) {
    const BattlePassExpPreview preview = PreviewAddEXP(exp);
    if (preview.EndLevel == CurrentLevel && preview.EndExp == CurrentExp) return;
    CurrentLevel = preview.EndLevel;
    CurrentExp = preview.EndExp;
    BattlePassManager::Instance()->MarkDirty();
}

std::optional<Stuff> BattlePassData::NextLevelPrice() const {
    const GlobalDefine& numbers = *GlobalDefine::Instance();
    // CanLevelUp rules out the last level, so the row read below exists. The second test prevents
    // a division by 0.
    if (!CanLevelUp() || numbers.battlePassPurchaseLevelCostStuffCount < 1) return std::nullopt;
    const float missing = static_cast<float>(LevelRewardDefines()[CurrentLevel]->exp) - CurrentExp;
    // One item is worth battlePassPurchaseLevelCostStuffCount experience. With 250 missing and 100
    // per item, 2.5 is rounded up to 3 items.
    const int count = static_cast<int>(std::ceil(missing / static_cast<float>(numbers.battlePassPurchaseLevelCostStuffCount)));
    return Stuff{numbers.battlePassPurchaseLevelCostStuffType, numbers.battlePassPurchaseLevelCostStuffID, std::max(count, 0)};
}

}  // namespace tallivar
