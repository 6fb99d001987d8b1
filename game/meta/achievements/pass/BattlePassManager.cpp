/*
 * Keeps the player's state in each configured pass and applies token gains, purchases and reward
 * claims to it. Init creates one entry per table row and loading overwrites the entries that the
 * save knows, so Init has to run first. Purchases and claims made by the player go through
 * Request, and their effect is applied only in the callback after a successful reply. Changes mark
 * the save as dirty and then ask the windows to refresh.
 */
#include "game/meta/achievements/pass/BattlePassManager.h"

#include <algorithm>
#include <any>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/text/Format.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/common/RandomValues.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/config/unlock/UnlockDslParser.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/services/messages/MessageRecords.h"
#include "game/services/messages/NetManager.h"
#include "game/services/messages/NetResult.h"
#include "game/state/Needs.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/progress/goods/Amounts.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/progress/goods/Price.h"
#include "game/state/saving/UserSaveData.h"

namespace tallivar {
namespace {

constexpr std::string_view claimFailed = "请求领奖失败,失败代码为:{0}";  // the claim failed with this code

// Adds to an entry with the same type and id if there is one, so claiming several levels pays one
// sum per item: 50 and 30 of the same item become a single entry of 80.
void MergeReward(StuffList& rewards, const Stuff& reward) {
    const auto same =
        std::ranges::find_if(rewards, [&](const auto& item) { return item->StuffType() == reward.type && item->ID() == reward.id; });
    if (same == rewards.end()) return rewards.push_back(MakeStuffData(reward.type, reward.id, reward.num));
    (*same)->SetNum(ClampedAmount(std::int64_t{(*same)->Num()} + reward.num));
}

}  // namespace

void GrantBattlePass(int passId) { BattlePassManager::Instance()->SetBattlePassPurchased(passId); }

// ---- Starting and saving

void BattlePassManager::Init() {
    // Request holds a pointer to one of these entries while it waits for a reply, so entries must
    // not be moved or removed after this.
    for (const BattlePassVO* row : BattlePassCfg::Instance().ConfigList()) passes_.push_back({.battlePassID = row->id});
    Visitor::EventCenter()->AddListener(ON_TOKEN_CHANGED, this, &BattlePassManager::OnTokenChanged);
    if (const GlobalDefine* numbers = GlobalDefine::Instance())
        entryUnlockFormula_ = UnlockDslParser::Parse(numbers->BattlePassEntryUnlockCondition);
}

void BattlePassManager::OnDeExpose(const ISaveData& leaf) {
    // Only a positive answer is remembered, so without this reset an entry opened in the previous
    // save would stay open in the one being loaded.
    isEntryUnlock_ = false;
    // Clears everything but the id, so that a pass missing from the save doesn't keep the state it
    // had before loading.
    for (BattlePassData& pass : passes_) pass = {.battlePassID = pass.battlePassID};

    std::vector<BattlePassData> saved;
    ReadEntry(leaf, SaveKey(), saved);
    for (BattlePassData& snapshot : saved) {
        BattlePassData* pass = GetBattlePassData(snapshot.battlePassID);
        // A saved pass that no longer has a row is dropped here, and the next save is written
        // without it.
        if (!pass) continue;
        *pass = std::move(snapshot);
        // The table may have fewer levels than the save expects. With 10 rows a saved level of 12
        // becomes 9, and with no rows the level becomes 0.
        pass->CurrentLevel = std::clamp(pass->CurrentLevel, 0, std::max(pass->LevelCount() - 1, 0));
    }
}

void BattlePassManager::PostLoadInit() {
    RepairClaimedRewardUnlockState();
    AchievementManager::Instance()->SpecialCheckProgress();
}

void BattlePassManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, SaveKey(), passes_); }

// Restores heroes, skills and modules that were claimed but are missing.
void BattlePassManager::RepairClaimedRewardUnlockState() {
    bool repaired = false;
    for (BattlePassData& pass : passes_) {
        for (const bool isPrime : {false, true}) {
            for (const int level : pass.Claimed(isPrime)) {
                const std::optional<Stuff> reward = pass.RewardAt(level, isPrime);
                // `|=` still calls the repair after an earlier one has succeeded, whereas `||`
                // would stop at the first.
                if (reward && reward->id > 0) repaired |= GeneralRewardManager::RepairUnlockRewardSilently(reward->type, reward->id);
            }
        }
    }
    if (!repaired) return;
    Log::Info("[BattlePassManager] 已修复战斗通行证领取记录与解锁状态不一致的问题。");  // claims and unlocks differed, and were repaired
    NotifyBattlePassUIRefresh();
}

// ---- Queries

BattlePassData* BattlePassManager::GetBattlePassData(int battlePassID) {
    const auto found = std::ranges::find(passes_, battlePassID, &BattlePassData::battlePassID);
    return found == passes_.end() ? nullptr : &*found;
}

BattlePassData* BattlePassManager::GetRandomCanLevelUpBattlePass() {
    BattlePassData* chosen = nullptr;
    int seen = 0;
    for (BattlePassData& pass : passes_) {
        // Gives each candidate the same chance without building a list: the n-th one replaces the
        // choice with a chance of 1 in n. With three candidates, the first is kept with 1/2 and
        // then 2/3, which makes 1/3. Range has to leave out its upper bound for this, and `seen`
        // grows only for passes that can level up.
        if (pass.CanLevelUp() && Range(0, ++seen) == 0) chosen = &pass;
    }
    return chosen;
}

bool BattlePassManager::HasCanLevelUP() const { return std::ranges::any_of(passes_, &BattlePassData::CanLevelUp); }
bool BattlePassManager::HasCanReward() const { return std::ranges::any_of(passes_, &BattlePassData::HasReward); }

bool BattlePassManager::IsEntryUnlock() {
    // Until the formula holds it is evaluated on each call. After that the entry stays open until
    // the next load, even if the formula would turn false.
    if (!isEntryUnlock_) isEntryUnlock_ = UnlockManager::Instance()->IsUnlock(entryUnlockFormula_);
    return isEntryUnlock_;
}

// ---- Changes

void BattlePassManager::NotifyBattlePassUIRefresh() {
    WindowManager* windows = Visitor::Window();
    // The state has already changed by now, so without a window manager just the redraw is
    // skipped.
    if (!windows) return;
    for (const UICMD command : {UICMD::RefreshBattlePassWin, UICMD::RefreshOutsideFunctionEntries})
        Guarded("Refreshing the pass", [&] { windows->SendCmd(command); });
}

void BattlePassManager::SetBattlePassPurchased(int id) {
    BattlePassData* pass = GetBattlePassData(id);
    // exchange sets the flag and returns its old value, so granting a pass that is already owned
    // ends here without a save or a refresh.
    if (!pass || std::exchange(pass->IsPurchased, true)) return;
    MarkDirty();
    NotifyBattlePassUIRefresh();
}

void BattlePassManager::OnTokenChanged(int tokenId, int change) {
    bool anyGained = false;
    for (BattlePassData& pass : passes_) {
        // CanLevelUp is tested before needTokenID is read because it also ensures that the pass
        // has a row. Spending tokens takes no experience away, and passes that share a token each
        // gain the full change.
        if (change <= 0 || !pass.CanLevelUp() || pass.Define()->needTokenID != tokenId) continue;
        pass.AddEXP(static_cast<float>(change));
        anyGained = true;
    }
    if (anyGained) NotifyBattlePassUIRefresh();
}

// ---- Requests

void BattlePassManager::Request(int id, MessageID message, std::any record, std::string_view failure,
                                std::function<void(BattlePassData&)> onSuccess) {
    BattlePassData* pass = GetBattlePassData(id);
    if (!pass) return Log::Error("There is no pass {0}.", id);
    // The reply may come after the caller has returned, so the arguments are captured by value.
    // `failure` is still only a view, and its text must live until then, as the literals passed in
    // this class do. `self` is tested before `pass` is used because `pass` points into this
    // manager, and the callers' lambdas, which capture a bare `this`, rely on that test too.
    NetManager::instance()->Call(message, std::move(record), [=, self = Ref(this)](MessageStatus status, const std::any&) {
        if (status != MessageStatus::Success) return Log::Warning(Format(failure, NameOfMember(status)));
        if (self) onSuccess(*pass);
    });
}

void BattlePassManager::RequestPurchaseBattlePass(int id, Done onPurchased) {
    const BattlePassVO* row = BattlePassCfg::Instance().GetData(id);
    const CommodityVO* offer = row ? CommodityCfg::Instance().GetData(row->costID) : nullptr;
    if (!offer) return Log::Error("The pass {0} is not for sale.", id);
    // Paying through the server isn't implemented. The goods are granted without payment.
    if (offer->purchaseType == PurchaseType::Money) Log::Warning("未实现-通知服务器调用支付接口支付，临时直接发奖励");

    // The purchase of the pass failed with this code.
    Request(id, MessageID::RequestPurchaseBattlePass, PurchaseBattlePassC2S{id}, "请求购买通行证失败,失败代码为:{0}",
            [=, this](BattlePassData& pass) {
                // A successful reply alone isn't enough: onPurchased stays silent if the pass is
                // already owned or the player can't pay.
                if (Purchase(pass, *offer) && onPurchased) onPurchased();
            });
}

bool BattlePassManager::Purchase(BattlePassData& pass, const CommodityVO& offer) {
    // Two requests can be under way at once. Without this test the second reply would take the
    // cost and hand out the goods again.
    if (pass.IsPurchased) return false;
    // Cost is called only for offers paid with goods, and a failed payment leaves before anything
    // has been granted.
    if (offer.purchaseType == PurchaseType::InGameStuff &&
        !GeneralRewardManager::Cost(offer.costStuffTypeList, offer.costStuffIDList, offer.costStuffNumList)) {
        ShowNotice(MessageType::PurchaseCostNotEnough);
        Log::Info("购买通行证失败，物品不足");  // the player can't afford the pass
        return false;
    }
    // Marked as bought before the goods are added, so that a pass which needs buying can already
    // level up if those goods bring it experience.
    SetBattlePassPurchased(pass.battlePassID);
    GeneralRewardManager::AddReward(offer.stuffTypeList, offer.stuffIDList, offer.stuffNumList, true);
    return true;
}

void BattlePassManager::RequestPurchaseBattlePassLevel(int id, int index, std::function<void(const BattlePassExpPreview*)> callback) {
    // The purchase of the level failed with this code.
    Request(id, MessageID::RequestPurchaseBattlePassLevel, PurchaseBattlePassLevelC2S{id, index}, "请求购买等级失败,失败代码为:{0}",
            [=, this](BattlePassData& pass) {
                const std::optional<BattlePassExpPreview> preview = PurchaseLevel(pass, index);
                // Null tells the caller that no level was bought. The preview lives only as long
                // as this call, so a window that animates it later has to copy it.
                if (callback) callback(preview ? &*preview : nullptr);
            });
}

std::optional<BattlePassExpPreview> BattlePassManager::PurchaseLevel(BattlePassData& pass, int index) {
    // At level 3 only index 4 is accepted. If the pass has levelled up while the request was under
    // way, the old index no longer fits and nothing is charged.
    const std::optional<Stuff> price = index == pass.CurrentLevel + 1 ? pass.NextLevelPrice() : std::nullopt;
    if (!price || !GeneralRewardManager::Cost(price->type, price->id, price->num)) return std::nullopt;

    // The gain is worked out from the items paid, so rounding up isn't lost: with 250 missing and
    // 100 per item, 3 items give 300, and the extra 50 count towards the next level.
    const auto gain = static_cast<float>(price->num * GlobalDefine::Instance()->battlePassPurchaseLevelCostStuffCount);
    // Has to be taken before AddEXP, as afterwards it would apply the gain a second time on top of
    // the new level.
    const BattlePassExpPreview preview = pass.PreviewAddEXP(gain);
    pass.AddEXP(gain);
    NotifyBattlePassUIRefresh();
    return preview;
}

void BattlePassManager::RequestRewardBattlePassLevelRewards(int id, int level, bool isPrimeReward, Done callback) {
    Request(id, MessageID::RequestRewardBattlePassLevel, RewardBattlePassLevelC2S{id, level, isPrimeReward}, claimFailed,
            [=, this](BattlePassData& pass) {
                // Claim skips a level that can't be claimed, so the callback also runs when
                // nothing was paid out.
                Claim(pass, level, level, {isPrimeReward});
                if (callback) callback();
            });
}

void BattlePassManager::RequestQuickRewardBattlePass(int id, Done callback) {
    Request(id, MessageID::RequestQuickRewardBattlePass, QuickRewardBattlePassC2S{id}, claimFailed, [=, this](BattlePassData& pass) {
        // CurrentLevel is read when the reply arrives, so levels gained since the request are
        // included.
        Claim(pass, 0, pass.CurrentLevel, {false, true});
        if (callback) callback();
    });
}

// Marks rewards as claimed before paying them, because a reward may give experience to the same pass.
void BattlePassManager::Claim(BattlePassData& pass, int firstLevel, int lastLevel, std::initializer_list<bool> primeKinds) {
    StuffList rewards;
    for (int level = firstLevel; level <= lastLevel; ++level) {
        for (const bool isPrime : primeKinds) {
            if (!pass.CanReward(level, isPrime)) continue;
            // The insert makes CanReward refuse this reward from now on. RewardAt doesn't look at
            // claims, so it can still be read below, and CanReward has already made sure that it
            // isn't empty.
            pass.Claimed(isPrime).insert(level);
            MergeReward(rewards, *pass.RewardAt(level, isPrime));
        }
    }
    if (rewards.empty()) return;
    MarkDirty();
    // Paid once after the loop, as a merged list. If this raises the pass's level, the newly
    // reached rewards wait for another claim.
    GeneralRewardManager::AddReward(rewards);
    NotifyBattlePassUIRefresh();
}

}  // namespace tallivar
