/*
 * Turns the pages of the handbook table into entries for display. BuildEntries is the common path:
 * it picks the pages of the provider's own type, lets the subclass fill in an entry from its hero
 * or module row, adds the page's tags and sort rule, and then filters and sorts. The subclasses
 * also forward unlock events as OnDataChanged, so that listeners know when to query again.
 */
#include "game/meta/collection/handbook/HandbookProviders.h"

#include <algorithm>
#include <tuple>

#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/common/Lists.h"
#include "game/common/text/I18n.h"
#include "game/common/text/Text.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/goods/Price.h"

namespace tallivar {
namespace {

// Finds the keyword anywhere in the text, comparing one char at a time without regard to case. An
// empty keyword gives false, because the match found is itself an empty range.
bool HoldsKeyword(std::string_view text, std::string_view keyword) {
    const auto sameLetter = [](const char& a, const char& b) { return EqualsIgnoringCase({&a, 1}, {&b, 1}); };
    return !std::ranges::search(text, keyword, sameLetter).empty();
}

bool PassFilter(const HandbookEntry& entry, const HandbookQuery& query) {
    if (!query.includeLocked && !entry.IsUnlocked) return false;
    if (!std::ranges::all_of(query.allTag, [&](const std::string& tag) { return ListContains(entry.Tags, tag); })) return false;
    // The test for an empty search has to stay, since HoldsKeyword would reject every entry. Tags
    // are searched by their localized names, not by their ids.
    return query.search.empty() || HoldsKeyword(entry.Title, query.search) || HoldsKeyword(entry.Subtitle, query.search) ||
           std::ranges::any_of(entry.Tags, [&](const std::string& tag) { return HoldsKeyword(ToLocalizeStr(tag), query.search); });
}

Stuff HandbookCostOf(const auto& row) { return {row.handbookUnlockCostType, row.handbookUnlockCostID, row.handbookUnlockCostNum}; }

// A special attack counts as unlocked only if its hero is playable as well, even when its own
// condition is met.
HandbookEntry EntryOfSkill(const AgentSkillVO& row, bool isOwnerPlayable) {
    return {.Kind = StuffType::HeroSkill,
            .Id = row.id,
            .Title = row.name.ToLocalization(),
            .Subtitle = row.describe.ToLocalization(),
            .Icon = row.icon,
            .IsUnlocked = isOwnerPlayable && AgentManager::Instance()->IsSkillConditionMet(row.id),
            .IsPurchased = AgentManager::Instance()->IsSkillOwned(row.id),
            .unlockFormula = &row.unlockCondition,
            .cost = HandbookCostOf(row)};
}

}  // namespace

std::vector<HandbookEntry> HandbookProvider::BuildEntries(const HandbookQuery& query) const {
    std::vector<HandbookEntry> entries;
    for (const HandbookVO* page : HandbookCfg::Instance().ConfigList()) {
        std::optional<HandbookEntry> entry = page->type == Type() ? BuildEntry(page->id) : std::nullopt;
        if (!entry) continue;
        // Has to precede PassFilter, which reads the tags, and the sorting, which may read the
        // sort rule.
        entry->Tags.assign(page->tags.begin(), page->tags.end());
        entry->SortRule = page->sortRule;
        if (PassFilter(*entry, query)) entries.push_back(std::move(*entry));
    }
    // The sorts are stable, so entries with equal keys keep the order of the table's pages.
    // UnlockedFirst makes just two groups, each still in page order.
    switch (query.sortBy) {
        case HandbookQuery::SortBy::Default: SortDefault(entries); break;
        case HandbookQuery::SortBy::TitleAsc: std::ranges::stable_sort(entries, {}, &HandbookEntry::Title); break;
        case HandbookQuery::SortBy::UnlockedFirst: std::ranges::stable_partition(entries, &HandbookEntry::IsUnlocked); break;
        case HandbookQuery::SortBy::IdAsc: std::ranges::stable_sort(entries, {}, &HandbookEntry::Id); break;
    }
    return entries;
}

// ---- Heroes

AgentHandbookProvider::AgentHandbookProvider() {
    Visitor::EventCenter()->AddListener(ON_AGENT_UNLOCK, this, [this] { OnDataChanged.Raise(); });
}

// A hero is bought together with its first special attack.
std::optional<HandbookEntry> AgentHandbookProvider::BuildEntry(int id) const {
    const AgentVO* row = AgentCfg::Instance().GetData(id);
    AgentManager& agents = *AgentManager::Instance();
    // A secret hero has no entry until its condition is met, so it can't turn up in a search
    // either.
    if (!row || (row->onlyShowAfterUnlock && !agents.IsAgentConditionMet(id))) return std::nullopt;

    // The first special attack supplies the hero's price and ownership. Without one, the hero has
    // an empty cost and isn't shown as purchased.
    const AgentSkillVO* firstSkill = row->skillIDs.empty() ? nullptr : AgentSkillCfg::Instance().GetData(row->skillIDs.front());
    HandbookEntry entry{.Kind = StuffType::Hero,
                        .Id = id,
                        .Title = ToLocalizeStr(row->name),
                        .Subtitle = ToLocalizeStr(row->describe),
                        .Icon = row->icon,
                        .IsUnlocked = agents.IsAgentConditionMet(id),
                        .IsPurchased = firstSkill && agents.IsSkillOwned(firstSkill->id),
                        .unlockFormula = &row->unlockCondition,
                        .cost = firstSkill ? HandbookCostOf(*firstSkill) : Stuff{}};
    // The children keep the order of skillIDs and are added whatever the query asks for, because
    // filters and sorting work on the top-level entries.
    for (const int skillId : row->skillIDs) {
        if (const AgentSkillVO* skill = AgentSkillCfg::Instance().GetData(skillId))
            entry.Children.push_back(EntryOfSkill(*skill, agents.IsAgentPlayable(id)));
        else
            // The hero's row names a special attack that doesn't exist.
            Log::ErrorOnce("特工配置了不存在的特技ID,特工ID为:{0},特技ID为:{1}", id, skillId);
    }
    return entry;
}

void AgentHandbookProvider::SortDefault(std::vector<HandbookEntry>& entries) const {
    // false sorts before true, so unlocked heroes come first: (false, 2, "B") precedes (true, 1,
    // "A"). The title decides only between equal sort rules.
    std::ranges::stable_sort(entries, {},
                             [](const HandbookEntry& entry) { return std::tuple(!entry.IsUnlocked, entry.SortRule, entry.Title); });
}

// ---- Modules

EnhanceHandbookProvider::EnhanceHandbookProvider() {
    EnhanceUnlockManager::Instance()->OnEnhanceUnlocked.Add(this, [this] { OnDataChanged.Raise(); });
}

std::optional<HandbookEntry> EnhanceHandbookProvider::BuildEntry(int id) const {
    const EnhanceTemplateVO* row = EnhanceTemplateCfg::Instance().GetData(id);
    if (!row) return std::nullopt;
    return HandbookEntry{.Kind = StuffType::Enhance,
                         .Id = id,
                         .Title = ToLocalizeStr(row->nameID),
                         .Subtitle = JoinAll(row->effectDesID),
                         .Icon = row->icon,
                         .IsUnlocked = EnhanceUnlockManager::Instance()->IsUnlockedEnhance(id),
                         .IsPurchased = EnhanceUnlockManager::Instance()->IsPurchaseEnhance(id),
                         .unlockFormula = &row->unlockCondition,
                         .cost = HandbookCostOf(*row)};
}

void EnhanceHandbookProvider::SortDefault(std::vector<HandbookEntry>& entries) const {
    // Two flags lead the key: for sale is (false, false), owned is (false, true), and locked
    // starts with true. So a module for sale with sort rule 9 still precedes an owned one with
    // sort rule 1.
    std::ranges::stable_sort(
        entries, {}, [](const HandbookEntry& entry) { return std::tuple(!entry.IsUnlocked, entry.IsPurchased, entry.SortRule, entry.Id); });
}

}  // namespace tallivar
