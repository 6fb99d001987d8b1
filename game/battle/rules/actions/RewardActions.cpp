// Actions that create pickups, and windows that offer enhancements from the run's draw pool.
#include <algorithm>
#include <array>
#include <memory>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/rules/language/Access.h"
#include "game/common/Lists.h"
#include "game/common/geometry/Ground.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/RewardData.h"
#include "game/run/loot/RewardUIParams.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/world/pickups/BeInteractiveForTake.h"
#include "game/world/pickups/InteractObjectLoadManager.h"

namespace tallivar::rules {
namespace {

void DropPickup(RewardInfoType type, const In<Position>& createPos, const In<int>& count) {
    RewardData reward(type, 1, count());
    const Vec3 place = RemoveY(createPos());
    Need(InteractObjectLoadManager::instance()->CreateInteractObjectByRewardData(reward)).Need<BeInteractiveForTake>().OnCreate(place);
}

// Collects the enhancements for a reward window. Unless the window is shown, the drawn copies return to the pool.
class Offer {
public:
    explicit Offer(RandomPoolReservationSource source) : ticket_(RandomPoolManager::Instance()->BeginOfferContext(source)) {}

    // Draws a row from the given pool, or from the fallback pool if that is exhausted. Returns null if both are. Nothing is reserved yet.
    const RandomStuffDataVO* Pick(int poolID) const {
        const RandomStuffDataVO* row = PickFrom(&Need(VSShopController::GetRandomTagDataVOByID(poolID)));
        const int fallbackID = TallivarGameConfigSetting::instance()->randomPoolCallBackID;
        return row ? row : PickFrom(&Need(VSShopController::GetRandomTagDataVOByID(fallbackID)));
    }

    // Both reserve one copy for this offer, and return whether that succeeded
    bool Take(const RandomStuffDataVO* row) {
        if (!row || !ticket_.Reserve(row->id, &offerCounts_)) return false;
        Add(*row);
        return true;
    }
    bool TakeFrom(const RandomTagDataVO* tags) { return Take(PickFrom(tags)); }
    // From the fallback pool, even if the offer then holds a row twice, else whatever is left.
    void TakeAnything() {
        int id = RandomPoolManager::noDraw;
        const RandomTagDataVO* fallback = EnhanceUtility::FallbackTagData();
        if (TakeFrom(fallback) || Take(VSShopController::GetRandomStuffDataByRandomTagDataVO(fallback, offerCounts_))) return;
        if (!ticket_.TryReserveRandom(&offerCounts_, id)) return;
        if (const RandomStuffDataVO* row = RandomStuffDataCfg::Instance().GetData(id)) Add(*row);
    }

    // The number of further copies that the pool contains and the hero can hold.
    int RoomFor(const RandomStuffDataVO& row) const {
        const RandomPoolManager& pool = *RandomPoolManager::Instance();
        return std::min(pool.GetRemaining(row.id), pool.GetHoldingRemainingCapacity(row.id, GetData(offerCounts_, row.id)));
    }
    bool IsEmpty() const { return enhancements_.empty(); }

    // Adds the window to the run's queue of reward windows, with the first enhancement or with all
    template <class Window>
    void ShowOne(std::string desID = {}) {
        auto window = std::make_shared<Window>();
        window->enhanceTemplate = enhancements_.at(0);
        Show(std::move(window), std::move(desID));
    }
    template <class Window>
    void ShowAll(std::string desID) {
        auto window = std::make_shared<Window>();
        window->enhanceTemplateList = enhancements_;
        Show(std::move(window), std::move(desID));
    }

private:
    // Never one that the offer holds already.
    const RandomStuffDataVO* PickFrom(const RandomTagDataVO* tags) const {
        return EnhanceUtility::DrawAnother(tags, offerCounts_, enhancements_);
    }

    void Add(const RandomStuffDataVO& row) { Need(enhancements_.emplace_back(EnhanceUtility::CreateFromRow(row)).get()); }

    void Show(std::shared_ptr<RewardUIParam> window, std::string desID) {
        VSUIShowEffectController& queue = *CurrentRun().UIShowEffect;
        window->desID = std::move(desID);
        ticket_.Commit();
        ticket_.Dispose();
        queue.Show(std::move(window));
    }

    DrawCounts offerCounts_ = EnhanceUtility::ShopOfferCounts();
    RandomPoolOfferContext ticket_;
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> enhancements_;
};

// The series of which the hero has the most modules, as a tag expression for the draw pool: "狂喜", or "(狂喜||恐惧)" for a tie.
std::string LeadingSeries() {
    struct Series {
        EnhanceTag enhanceTag;
        std::string_view randomTagName;
        std::ptrdiff_t count = 0;
    };
    std::array<Series, 4> all = {{{EnhanceTag::Module_Lightning_300, "狂喜"},  // joy
                                  {EnhanceTag::Module_City_400, "战火街道"},   // war street
                                  {EnhanceTag::Module_Dark_200, "恐惧"},       // fear
                                  {EnhanceTag::Module_Fire_100, "愤怒"}}};     // anger
    if (const CharacterTotalController* hero = RoleAssetManager::Hero(); hero && hero->enhanceManager) {
        for (const auto& owned : hero->enhanceManager->ModuleList()) {
            for (Series& series : all) series.count += std::ranges::count(Need(owned->Define()).enhanceTags, series.enhanceTag);
        }
    }
    std::vector<std::string_view> leaders;
    for (const Series& series : all) {
        if (series.count == std::ranges::max(all, {}, &Series::count).count) leaders.push_back(series.randomTagName);
    }
    return Format(leaders.size() == 1 ? "{0}" : "({0})", ToStringJoin(leaders, "||"));
}

// Removes the place from the tags of a shop row and returns the rest, which is the quality. The places are 商店, the shop, and 战斗, the
// fight.
std::string_view QualityPartOf(std::string_view tags) {
    if (tags == "商店" || tags == "战斗" || tags.find_first_not_of(" \t") == tags.npos) return {};
    for (const std::string_view prefix : {"商店&&战斗&&", "战斗&&商店&&", "商店&&", "战斗&&"}) {
        if (tags.starts_with(prefix)) return tags.substr(prefix.size());
    }
    return tags;
}

// The rows that the shop uses at its current level, restricted to the leading series.
std::vector<RandomTagDataVO> RowsForLeadingSeries() {
    const ShopRefreshDataVO* shop = CurrentRun().Shop->ShopRefreshDefine();
    const int level = Clamp(shop ? shop->tagRule : 1, 1, 6);
    const std::string series = LeadingSeries();
    std::vector<RandomTagDataVO> rows;
    const auto add = [&](std::string_view quality, float weight) {
        try {
            const std::string tags = Format(quality.empty() ? "战斗&&{0}" : "战斗&&{0}&&{1}", series, quality);
            rows.push_back({.id = level, .tags = tags, .weight = weight, .tagFilters = TagFilter::Parse(tags)});
        } catch (const std::invalid_argument&) {
            // The error was already logged when the table was read.
        }
    };
    for (const RandomTagDataVO* row : RandomTagDataCfg::Instance().GetTagDataById(level)) add(QualityPartOf(row->tags), row->weight);
    if (rows.empty()) add("品质1", 1);  // quality 1
    return rows;
}

// Tries the rows in random order, according to their weights.
bool TakeFromAnyOf(Offer& offer, std::vector<RandomTagDataVO> rows) {
    for (int index = 0; !rows.empty(); rows.erase(rows.begin() + index)) {
        const RandomTagDataVO row = GetRandomByOdd(rows, &index);
        if (offer.TakeFrom(&row)) return true;
    }
    return false;
}

constexpr int usualChoiceCount = 3;

}  // namespace

// Pickups, thrown up from the ground
ACTION(CreateExpItem, "奖励", "创建经验值奖励", In<Position> createPos, In<int> rewardItemNum) {
    DropPickup(RewardInfoType::Experience, createPos, rewardItemNum);
}
ACTION(CreateTokenItem, "奖励", "创建免费代币奖励", In<Position> createPos, In<int> rewardItemNum) {
    DropPickup(RewardInfoType::Coin, createPos, rewardItemNum);
}
ACTION(CreateReward, "奖励", "创建强化奖励", In<Position> createPos, In<RandomTagId> rewardItemID, In<int> rewardItemNum,
       Maybe<bool> randomOnceReward) {
    VSEnemyRewardController& drops = *CurrentRun().Reward;
    if (!VSEnemyRewardController::RollDropChance()) return;
    const Vec3 place = RemoveY(createPos());
    std::optional<bool> drawnOnce;
    randomOnceReward.Into(drawnOnce);
    const int id = rewardItemID();
    drops.CreateRewardObjectAt(RewardInfoType::EnhanceModule, id, rewardItemNum(), place, drawnOnce);
}

// Windows with one type of enhancement. If none is left in the pool, no window opens
ACTION(GetReward, "奖励物品", "直接获得奖励物品", In<RandomTagId> rewardPoolID, In<String> des) {
    Offer offer(RandomPoolReservationSource::DirectReward);
    if (offer.Take(offer.Pick(rewardPoolID()))) offer.ShowOne<EnhanceRewardShowUIParam>(des());
}
ACTION(GetEnhanceByPoolRemain, "奖励物品", "直接获得奖励物品(数量=卡池剩余)", In<RandomTagId> rewardPoolID, In<String> des) {
    Offer offer(RandomPoolReservationSource::DirectReward);
    const RandomStuffDataVO* row = offer.Pick(rewardPoolID());
    int left = row ? offer.RoomFor(*row) : 0;
    while (left > 0 && offer.Take(row)) --left;
    if (!offer.IsEmpty()) offer.ShowAll<EnhanceRewardShowUIParam>(des());
}
ACTION(GetLevelUpReward, "奖励物品", "升级获得奖励物品（特殊）", In<RandomTagId> rewardPoolID) {
    // "The hero has died and the run is being settled: level-up window skipped."
    if (!VSBattleManager::instance()->CanQueueBattleRewardWindow()) return Log::Info("玩家死亡结算中，跳过升级奖励弹窗。");
    Offer offer(RandomPoolReservationSource::DirectReward);
    if (offer.Take(offer.Pick(rewardPoolID()))) offer.ShowOne<LevelUPRewardUIParam>();
}

// Windows with a choice. They open even if nothing could be drawn
ACTION(GetSelectReward, "奖励物品", "获得多选一奖励物品", In<RandomTagId> rewardPoolID, Maybe<int> rewardCount, In<String> des) {
    const int count = rewardCount.Or(usualChoiceCount), poolID = rewardPoolID();
    Offer offer(RandomPoolReservationSource::RewardChoice);
    for (int drawn = 0; drawn < count; ++drawn) {
        if (!offer.TakeFrom(VSShopController::GetRandomTagDataVOByID(poolID))) offer.TakeAnything();
    }
    offer.ShowAll<EnhanceRewardSelectShowUIParam>(des());
}
ACTION(GetSelectRewardByMaxModuleTag, "奖励物品", "动态构建随机池(按模块主标签)获得多选一奖励物品", Maybe<int> rewardCount,
       In<String> des) {
    const std::vector<RandomTagDataVO> rows = RowsForLeadingSeries();
    const int count = rewardCount.Or(usualChoiceCount);
    Offer offer(RandomPoolReservationSource::RewardChoice);
    for (int drawn = 0; drawn < count; ++drawn) {
        if (!TakeFromAnyOf(offer, rows)) offer.TakeAnything();
    }
    offer.ShowAll<EnhanceRewardSelectShowUIParam>(des());
}
// This window draws its offers itself when it opens.
ACTION(GetBossReward, "奖励物品", "打开Boss掉落奖励界面", Maybe<RandomTagId> pool1ID, Maybe<int> pool1Count, Maybe<RandomTagId> pool2ID,
       Maybe<int> pool2Count) {
    constexpr int usualPool = 1001;
    auto window = std::make_shared<BossRewardChoiceUIParam>();
    window->pool1ID = pool1ID.Or(usualPool);
    window->pool1Num = pool1Count.Or(1);
    window->pool2ID = pool2ID.Or(usualPool);
    window->pool2Num = pool2Count.Or(2);
    CurrentRun().UIShowEffect->Show(std::move(window));
}

// Changing the reward that an event carries
ACTION(ModifyRewardDataID, "奖励物品", "修改奖励物品ID", In<Reward> rewardData, In<int> value) {
    RewardData& reward = Need(rewardData());
    reward.id = value();
}
ACTION(ModifyRewardDataNum, "奖励物品", "修改奖励物品数量", In<Reward> rewardData, In<int> value) {
    RewardData& reward = Need(rewardData());
    reward.intNum = value();
}
ACTION(ModifyRewardDataType, "奖励物品", "修改奖励物品类型", In<Reward> rewardData, In<RewardInfoType> value) {
    RewardData& reward = Need(rewardData());
    reward.infoType = value();
}

}  // namespace tallivar::rules
