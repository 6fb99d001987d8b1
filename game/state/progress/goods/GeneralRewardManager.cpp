/*
 * Grants, charges and converts goods by their type. A payment becomes a Price, which checks and
 * pays itself. A grant goes to the module that owns the type, and a gift package is opened
 * recursively until its contents have been granted. For display, a package is replaced by its
 * contents one level deep, without changing what the player owns.
 */
#include "game/state/progress/goods/GeneralRewardManager.h"

#include <algorithm>

#include "game/config/rows/hub/GoodsTables.h"
#include "game/state/Needs.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/Amounts.h"
#include "game/state/progress/goods/Price.h"

namespace tallivar {
namespace {

// A fault is only logged here. Pay checks the price again and returns false for a faulty one, so
// nothing is taken.
bool PayOrComplain(const Price& price) {
    if (const std::optional<std::string> fault = price.Fault()) Log::Info("不支持的消耗配置:{0}", *fault);  // such a price isn't supported
    return price.Pay();
}

// The contents of a number of gift packages. Empty if the package has no row.
std::vector<Stuff> ContentsOf(const Stuff& package) {
    const GiftPackageVO* row = GiftPackageCfg::Instance().GetData(package.id);
    if (!row) return {};
    std::vector<Stuff> contents = ZipStuff(row->stuffTypes, row->stuffIDs, row->stuffNums);
    // The product is made in 64 bits and then limited to int. A good listed with 50 in a package
    // whose num is 3 becomes 150, and a huge product stops at the limit instead of overflowing.
    for (Stuff& good : contents) good.num = ClampedAmount(std::int64_t{good.num} * package.num);
    return contents;
}

// Declared ahead because Open and Grant call each other. The empty default list means that no
// package is open yet.
void Grant(const Stuff& good, const std::vector<int>& openPackages = {});

// The list holds the packages on the path to this one. It is passed by value, so each branch
// extends its own copy: package 1 may contain package 2 twice, but if 2 contains 1 again, the
// inner 1 is logged and skipped, which ends the recursion.
void Open(const Stuff& package, std::vector<int> openPackages) {
    if (std::ranges::count(openPackages, package.id) > 0) return Log::Error("Gift package {0} contains itself.", package.id);
    openPackages.push_back(package.id);
    for (const Stuff& good : ContentsOf(package)) Grant(good, openPackages);
}

// Heroes, skills, battle passes and enhancements are granted by id alone, and their num isn't
// used.
void Grant(const Stuff& good, const std::vector<int>& openPackages) {
    switch (good.type) {
        case StuffType::Token: return TokenManager::Instance()->Add(TokenType{good.id}, good.num);
        case StuffType::Fodder: return FodderManager::Instance()->Add(good.id, good.num);
        case StuffType::Hero: return GrantAgent(good.id);
        case StuffType::HeroSkill: return GrantAgentSkill(good.id);
        case StuffType::BattlePass: return GrantBattlePass(good.id);
        case StuffType::GiftPackage: return Open(good, openPackages);
        case StuffType::Enhance:
            // The enhancement has been unlocked.
            if (EnhanceUnlockManager::Instance()->UnlockEnhance(good.id, false)) Log::Info("已解锁强化模板 {0}", good.id);
            return;
    }
    // The switch has no default, so a type without a case ends up here and nothing is granted.
    Log::Error("不支持的奖励类型发放:{0}, id:{1}, num:{2}", good.type, good.id, good.num);  // goods of this type can't be given
}

}  // namespace

bool GeneralRewardManager::Cost(StuffType type, int id, int num) { return PayOrComplain({type, id, num}); }

bool GeneralRewardManager::Cost(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums) {
    return PayOrComplain({types, ids, nums});
}

void GeneralRewardManager::AddReward(StuffType type, int id, int num) { Grant({type, id, num}); }

void GeneralRewardManager::AddReward(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums, bool showReward,
                                     std::function<void()> onShowClose) {
    for (const Stuff& good : ZipStuff(types, ids, nums)) Grant(good);
    // The callback is handed to the window only. Without showReward it is dropped and not called.
    if (showReward) OpenRewardWindow(ConvertToStuffDataListRecycle(types, ids, nums), std::move(onShowClose));
}

// Entries must not be null. Each is granted without a window, then one window gets the whole list
// as it is, with packages not replaced by their contents.
void GeneralRewardManager::AddReward(const StuffList& rewards) {
    for (const auto& reward : rewards) AddReward(reward->StuffType(), reward->ID(), reward->Num());
    OpenRewardWindow(rewards, nullptr);
}

// Also returns false for types that it can't repair, such as currencies.
bool GeneralRewardManager::RepairUnlockRewardSilently(StuffType type, int id) {
    switch (type) {
        case StuffType::Hero: return RepairAgentSilently(id);
        case StuffType::HeroSkill: return RepairAgentSkillSilently(id);
        case StuffType::Enhance: return EnhanceUnlockManager::Instance()->RepairRewardEnhanceSilently(id);
        default: return false;
    }
}

// Returns null for a type without a name, so callers have to check the result.
std::shared_ptr<IStuffData> GeneralRewardManager::ConvertToStuffData(StuffType type, int id, int num) {
    if (!NameOfMember(type).empty()) return MakeStuffData(type, id, num);
    Log::Info("不支持的奖励类型转换:{0}", type);  // goods of this type can't be converted
    return nullptr;
}

StuffList GeneralRewardManager::ConvertToStuffDataListRecycle(std::span<const StuffType> types, std::span<const int> ids,
                                                              std::span<const int> nums) {
    StuffList shown;
    for (const Stuff& listed : ZipStuff(types, ids, nums)) {
        // A package without a row adds nothing. A package inside a package stays a single entry.
        for (const Stuff& good : listed.type == StuffType::GiftPackage ? ContentsOf(listed) : std::vector{listed}) {
            if (auto entry = ConvertToStuffData(good.type, good.id, good.num)) shown.push_back(std::move(entry));
        }
    }
    return shown;
}

}  // namespace tallivar
