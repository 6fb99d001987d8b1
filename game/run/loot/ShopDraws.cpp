// Draws rows of the draw pool by their tags, for the shop and for rewards.
#include <algorithm>
#include <limits>

#include "engine/core/text/ParseNumber.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/Lists.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSShopController.h"
#include "game/state/progress/draws/RandomPoolManager.h"

namespace tallivar {
namespace {

// Collects the tags that every match of the filter must have.
void CollectRequiredTags(const TagFilter& filter, std::vector<std::string>& tags) {
    // Only literals and And groups are followed, because a tag in a group with other logic needn't
    // be present in every match. For A and such a group over B and C, only A is collected.
    if (const auto* literal = filter.As<TagLiteral>()) {
        if (!literal->tag.empty() && !ListContains(tags, literal->tag)) tags.push_back(literal->tag);
    } else if (const auto* group = filter.As<TagFilterGroup>(); group && group->logic == TagFilterGroup::LogicType::And) {
        for (const TagFilter& member : group->filters) CollectRequiredTags(member, tags);
    }
}

}  // namespace

const ShopRefreshDataVO* VSShopController::ShopRefreshDefine() const {
    const ShopRefreshDataCfg& table = ShopRefreshDataCfg::Instance();
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    const int lastLevel = static_cast<int>(table.ConfigList().size()) - 1;
    // The level is capped at the number of rows minus one: with 10 rows, level 14 asks for row 9.
    // Without a hero, level 0 is used.
    return table.GetData(std::min(hero ? hero->status->Lv : 0, lastLevel));
}

const RandomTagDataVO* VSShopController::ShopRandomTagData() const {
    const ShopRefreshDataVO* define = ShopRefreshDefine();
    return define ? GetRandomTagDataVOByID(define->tagRule) : nullptr;
}

// Looks up the same rule `count` times. If there is no rule, the result is shorter or empty rather
// than holding nulls.
std::vector<const RandomTagDataVO*> VSShopController::ShopRandomTagData(int count) const {
    std::vector<const RandomTagDataVO*> rows;
    for (int i = 0; i < count; ++i) {
        if (const RandomTagDataVO* row = ShopRandomTagData()) rows.push_back(row);
    }
    return rows;
}

const RandomTagDataVO* VSShopController::GetRandomTagDataVOByID(int id) { return RandomTagDataCfg::Instance().GetRandomTagDataById(id); }

const RandomTagDataVO* VSShopController::FallbackTagData() {
    return RandomTagDataCfg::Instance().GetData(TallivarGameConfigSetting::instance()->randomPoolCallBack);
}

// A row must match all filters. The required tags only select a shorter list to scan, and each row
// in it is still checked against the complete filters, because alternatives within them aren't
// part of the required tags. Callers have to expect null.
const RandomStuffDataVO* VSShopController::GetRandomStuffData(std::span<const TagFilter> filters, const DrawCounts& currentOfferCounts) {
    std::vector<std::string> requiredTags;
    for (const TagFilter& filter : filters) CollectRequiredTags(filter, requiredTags);
    const auto& scanned = RandomStuffDataCfg::Instance().GetSmallestCandidateListByTags(requiredTags);

    const auto fits = [&](const RandomStuffDataVO* row) {
        const auto offered = currentOfferCounts.find(row->id);
        // The pool gets the number of copies already on offer, so that the draw respects the
        // limits even for offers that aren't in a slot yet. A row that is missing from the map
        // counts as 0.
        return RandomPoolManager::Instance()->CanOfferNew(row->id, offered == currentOfferCounts.end() ? 0 : offered->second) &&
               std::ranges::all_of(filters, [&](const TagFilter& filter) { return filter.Evaluate(row->tags); });
    };
    std::vector<const RandomStuffDataVO*> candidates;
    std::ranges::copy_if(scanned, std::back_inserter(candidates), fits);

    BattleRuntimeStats::RecordRandomStuffSelection(static_cast<int>(scanned.size()), static_cast<int>(candidates.size()));
    return GetRandomByOdd(candidates);
}

const RandomStuffDataVO* VSShopController::GetRandomStuffDataByRandomTagDataVO(const RandomTagDataVO* tagRow,
                                                                               const DrawCounts& currentOfferCounts) {
    // The single filter is passed as a span of length 1 that points into the row, so nothing is
    // copied.
    return tagRow ? GetRandomStuffData({&tagRow->tagFilters, 1}, currentOfferCounts) : nullptr;
}

DrawCounts VSShopController::CreateCurrentShopOfferCountsSnapshot() const {
    DrawCounts counts;
    for (const Offer& offer : slots_) {
        // Counts copies, not distinct rows: two slots that hold row 7 give a count of 2 for it.
        if (offer && offer->HoldsCopy()) ++counts[offer->randomPoolResult->id];
    }
    return counts;
}

std::shared_ptr<BaseEnhanceTemplate> EnhanceUtility::CreateFromRow(const RandomStuffDataVO& row) {
    std::shared_ptr<BaseEnhanceTemplate> enhancement = EnhanceTemplateManager::instance()->CreateEnhanceInstance(row.enhanceID);
    // The row id is the link back to the pool. Without it, a declined or sold enhancement couldn't
    // return its copy.
    if (enhancement) enhancement->fromRandomStuffDataID = row.id;
    return enhancement;
}

DrawCounts EnhanceUtility::ShopOfferCounts() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    // Outside a run there are no shop slots, so there is nothing to count.
    return run ? run->Shop->CreateCurrentShopOfferCountsSnapshot() : DrawCounts();
}

const RandomTagDataVO* EnhanceUtility::FallbackTagData() {
    constexpr int usualPool = 1305;
    const std::string_view key = TallivarGameConfigSetting::instance()->randomPoolCallBack;
    // The key starts with the row's id, up to the first underscore: "12_3" gives 12. Without an
    // underscore, `find` returns npos and the whole key is parsed. Text that isn't a number leads
    // to `usualPool`.
    return VSShopController::GetRandomTagDataVOByID(ParseNumber<int>(key.substr(0, key.find('_'))).value_or(usualPool));
}

const RandomStuffDataVO* EnhanceUtility::DrawAnother(const RandomTagDataVO* tagRow, DrawCounts offered,
                                                     std::span<const std::shared_ptr<BaseEnhanceTemplate>> choice) {
    // Rows that are already in the choice get the highest possible count, so that the limit check
    // in GetRandomStuffData turns them down and the choice has no duplicates. `offered` is a copy,
    // so the caller's counts stay as they are. The entries of `choice` must not be null.
    for (const auto& held : choice) offered[held->fromRandomStuffDataID] = std::numeric_limits<int>::max();
    return VSShopController::GetRandomStuffDataByRandomTagDataVO(tagRow, offered);
}

std::shared_ptr<BaseEnhanceTemplate> EnhanceUtility::GetEnhanceTemplateByPoolID(int poolID) {
    using Shop = VSShopController;
    const DrawCounts offered = ShopOfferCounts();
    const RandomStuffDataVO* row = Shop::GetRandomStuffDataByRandomTagDataVO(Shop::GetRandomTagDataVOByID(poolID), offered);
    // The fallback is tried once, with the same counts. If it finds nothing either, the result is
    // null.
    if (!row) row = Shop::GetRandomStuffDataByRandomTagDataVO(Shop::FallbackTagData(), offered);

    std::shared_ptr<BaseEnhanceTemplate> enhancement = row ? CreateFromRow(*row) : nullptr;
    // The copy is consumed only after the instance exists, so a failed creation costs the pool
    // nothing. From here on, the caller is responsible for the copy and has to return it if the
    // enhancement isn't taken.
    if (enhancement) RandomPoolManager::Instance()->Consume(row->id);
    return enhancement;
}

}  // namespace tallivar
