/*
 * Joins an achievement's settings with its row in the table, and supplies substitutes where the
 * row or one of its platform ids is missing. The getters look the row up by id on each call and
 * keep no copy of it. Config returns null without a row, so a caller has to check this before it
 * uses the pointer.
 */
#include "game/meta/achievements/AchievementDefinition.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

void AchievementDefinition::Describe(Fields<AchievementDefinition>& f) {
    f.Base<Goal>();
    f("savePolicyInBattle", &AchievementDefinition::savePolicyInBattle);
    f("savePolicyOutOfBattle", &AchievementDefinition::savePolicyOutOfBattle);
}

const AchievementVO* AchievementDefinition::Config() const { return AchievementCfg::Instance().GetData(id); }

bool AchievementDefinition::IsHiddenFromCfg() const {
    const AchievementVO* row = Config();
    // An achievement without a row doesn't count as hidden.
    return row && (row->type == AchievementType::Hide || !row->show);
}

std::string AchievementDefinition::Title() const { return HasConfigRow() ? std::string(Config()->title) : Format("Achievement#{0}", id); }
std::string_view AchievementDefinition::CompleteDesc() const { return HasConfigRow() ? std::string_view(Config()->completeDesc) : ""; }
std::string_view AchievementDefinition::LockDesc() const { return HasConfigRow() ? std::string_view(Config()->lockDesc) : ""; }
std::string_view AchievementDefinition::UnlockDesc() const { return HasConfigRow() ? std::string_view(Config()->unlockDesc) : ""; }

std::span<const AchievementTag> AchievementDefinition::TagFromCfg() const {
    if (const AchievementVO* row = Config()) return row->tag;
    return {};
}

std::vector<Stuff> AchievementDefinition::GetRewardsFromCfg() const {
    // The three lists of the row belong together: entries at the same position describe one
    // reward.
    if (const AchievementVO* row = Config()) return ZipStuff(row->rewardType, row->rewardID, row->rewardNum);
    return {};
}

std::optional<Stuff> AchievementDefinition::TryGetPreviewReward() const {
    const std::vector<Stuff> rewards = GetRewardsFromCfg();
    if (rewards.empty()) return std::nullopt;
    // With the amounts 0, 5 and 3 the preview is the second reward. If no amount is above 0, it is
    // the first one, so nullopt means that there are no rewards at all.
    const auto paying = std::ranges::find_if(rewards, [](const Stuff& reward) { return reward.num > 0; });
    return paying == rewards.end() ? rewards.front() : *paying;
}

bool AchievementDefinition::ShowOnSteamFromCfg() const { return HasConfigRow() && Config()->showOnSteam; }

std::string AchievementDefinition::SteamAchievementIdFromCfg() const {
    const AchievementVO* row = Config();
    // For id 12, a missing row or an empty field gives "ACH_12".
    return row && !row->steamAchievementId.empty() ? std::string(row->steamAchievementId) : Format("ACH_{0}", id);
}

std::string AchievementDefinition::SteamStatIdFromCfg() const {
    // This check also guarantees that the row exists, so Config() can be dereferenced below.
    if (!ShouldSyncSteamStat()) return {};
    // The substitute builds on the achievement's platform id, including one set in the row: for id
    // 12 with both fields empty it is "STAT_ACH_12".
    return Config()->steamStatId.empty() ? "STAT_" + SteamAchievementIdFromCfg() : std::string(Config()->steamStatId);
}

void SavePolicyData::Describe(Fields<SavePolicyData>& f) {
    f("inBattle", &SavePolicyData::inBattle);
    f("outOfBattle", &SavePolicyData::outOfBattle);
}

void AchievementDefinitionDataManager::Describe(Fields<AchievementDefinitionDataManager>& f) {
    f("achievementDefinitionDatas", &AchievementDefinitionDataManager::achievementDefinitionDatas);
    f("SavePolicyDic", &AchievementDefinitionDataManager::SavePolicyDic);
}
REGISTER_SETTINGS(AchievementDefinitionDataManager);

}  // namespace tallivar
