/*
 * Runs turns of a slot machine: a turn draws a random reward row, is settled by paying or by using
 * up the day's free turn, and then grants its goods. A single turn lives in gamblingResult_, whose
 * two flags let settling and granting happen at separate times, yet once each. Several turns at
 * once are drawn, paid and granted together in DrawAndGrant. The save holds state_ with the day
 * keys and the history, but not a turn that is still open.
 */
#include "game/meta/collection/slots/GamblingManager.h"

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Calendar.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/common/RandomValues.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/services/messages/MessageID.h"
#include "game/services/messages/NetManager.h"
#include "game/services/messages/NetResult.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/Amounts.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/saving/UserSaveData.h"

namespace tallivar {
namespace {

std::int64_t UnixNow() { return The<Calendar>().UnixSeconds(); }

// Returns how much the player owns of the goods that pay for a turn. Logs `complaint` and returns nothing if they can't be counted.
std::optional<int> OwnedForGambling(std::string_view complaint) {
    const GlobalDefine& define = *GlobalDefine::Instance();
    if (define.StartGamblingCostStuffType == StuffType::Token)
        return TokenManager::Instance()->GetToken(TokenType{define.StartGamblingCostStuffID});
    if (define.StartGamblingCostStuffType == StuffType::Fodder) return FodderManager::Instance()->Owned(define.StartGamblingCostStuffID);
    Log::Error(complaint, NameOfMember(define.StartGamblingCostStuffType));
    return std::nullopt;
}

// Shows a notice to the player if not.
bool CanAffordTurns(int count) {
    const int total = GamblingManager::GetPaidGamblingTotalCost(count);
    // A free turn skips the count. Goods that can't be counted refuse the turn, since an empty
    // optional compares less than any number.
    if (total <= 0 || OwnedForGambling("老虎机消耗配置暂不支持预检查:{0}") >= total) return true;  // can't be checked
    ShowNotice(MessageType::PurchaseCostNotEnough);
    return false;
}

bool PayForTurns(int count) {
    const GlobalDefine& define = *GlobalDefine::Instance();
    const int total = GamblingManager::GetPaidGamblingTotalCost(count);
    return CanAffordTurns(count) && GeneralRewardManager::Cost(define.StartGamblingCostStuffType, define.StartGamblingCostStuffID, total);
}

const LaohujiRewardVO* DrawRewardRow() {
    const LaohujiRewardVO* row = GetRandomValueFromList(LaohujiRewardCfg::Instance().ConfigList());
    if (!row) Log::Error("没有读取到老虎机配置");  // the table is empty
    return row;
}

}  // namespace

void GamblingHistoryRecord::Describe(Fields<GamblingHistoryRecord>& f) {
    f("time", &GamblingHistoryRecord::time);
    f("resultID", &GamblingHistoryRecord::resultID);
    f("isAd", &GamblingHistoryRecord::isAd);
}

void GamblingManager::GamblingSaveDataSnapShot::Describe(Fields<GamblingSaveDataSnapShot>& f) {
    f("preGamblingTime", &GamblingSaveDataSnapShot::preGamblingTime);
    f("preAdGamblingTime", &GamblingSaveDataSnapShot::preAdGamblingTime);
    f("lastPaidDrawDayKey", &GamblingSaveDataSnapShot::lastPaidDrawDayKey);
    f("lastAdDrawDayKey", &GamblingSaveDataSnapShot::lastAdDrawDayKey);
    f("gamblingHistory", &GamblingSaveDataSnapShot::gamblingHistory);
}

// ---- Conditions and prices

bool GamblingManager::CanGambling(bool isAd) const {
    if (CanDraw(isAd, UnixNow())) return true;
    ShowNotice(MessageType::TodayAlreadyAdGambling);
    Log::Warning("今日已进行过广告抽奖，无法再次抽奖");  // today's free turn is used up
    return false;
}

bool GamblingManager::CanDraw(bool isAd, std::int64_t now) const {
    // Paid turns have no daily limit. A free one is refused while today's key equals the one
    // stored at the last free turn.
    return !isAd || GetDayKeyForCurrentZone(now) != state_.lastAdDrawDayKey;
}
bool GamblingManager::HasDailyFreeDrawAvailable() const { return CanDraw(true, UnixNow()); }

int GamblingManager::GetDayKey(std::int64_t unixSeconds, int zone) {
    constexpr int secondsADay = 86400;
    // Any moment of a day is first moved back to its midnight in the zone, so the whole day gives
    // one key. In UTC, 100000 goes back to 86400, which gives 1; 172800 gives 2.
    return static_cast<int>(DateTime::FromUnixSeconds(unixSeconds, zone).Midnight().UnixSeconds() / secondsADay);
}

int GamblingManager::GetDayKeyForCurrentZone(std::int64_t unixSeconds) const {
    return GetDayKey(unixSeconds, timeZoneProvider_ ? timeZoneProvider_(unixSeconds) : The<Calendar>().Zone());
}

int GamblingManager::GetSinglePaidGamblingCost() { return std::max(GlobalDefine::Instance()->StartGamblingCostStuffNum, 0); }
int GamblingManager::GetPaidGamblingTotalCost(int count) {
    // Multiplies in 64 bits, because 50000 turns at 50000 make 2500000000, more than an int holds.
    // A count below 1 is charged as one turn: at a price of 30, 0 turns cost 30.
    return ClampedAmount(std::int64_t{GetSinglePaidGamblingCost()} * std::max(count, 1));
}

int GamblingManager::GetMaxPaidGamblingCount() {
    const int single = GetSinglePaidGamblingCost();
    if (single < 1) return 1;
    // With 250 owned and a price of 100 this gives 2. Goods that can't be counted count as 0. The
    // division needs the check above, as a price of 0 would break it.
    return std::max(OwnedForGambling("老虎机消耗配置暂不支持数量查询:{0}").value_or(0) / single, 0);  // can't be counted
}

// ---- Drawing

void GamblingManager::RequestGambling(bool isAd, Callback onSuccess, Callback onReset, Callback onFailed, bool grantRewardImmediately,
                                      bool settleImmediately) {
    NetManager::instance()->Call(MessageID::RequestStartGambling, {}, [=, this](MessageStatus status, const std::any&) {
        if (status != MessageStatus::Success || !DrawOne(isAd)) return Fail(onFailed);
        // Without settleImmediately nothing is paid yet; the turn stays open in gamblingResult_
        // until TryFinalizeCurrentGambling is called.
        if (settleImmediately && !TryFinalizeCurrentGambling(grantRewardImmediately)) return Fail(onFailed);

        // Must follow DrawOne, which clears the reset callback and the listeners left by the turn
        // before.
        onReset_ = onReset;
        Visitor::EventCenter()->AddListener(RESET_GAMBLINGMECHINE, this, &GamblingManager::OnReset);
        if (onSuccess) onSuccess();
    });
}

bool GamblingManager::DrawOne(bool isAd) {
    ClearCurrentGamblingRuntimeState();
    const LaohujiRewardVO* row = DrawRewardRow();
    // Only checks that the player can pay; the price is taken at settlement. The daily limit of a
    // free turn is tested there too.
    if (!row || (!isAd && !CanAffordTurns(1))) return false;
    gamblingResult_ = GamblingData{.resultID = row->id, .isAd = isAd};
    return true;
}

void GamblingManager::RequestGamblingMultiple(int count, std::function<void(const Rows&)> onSuccess, Callback onFailed) {
    NetManager::instance()->Call(MessageID::RequestStartGambling, {}, [=, this](MessageStatus status, const std::any&) {
        const Rows rows = status == MessageStatus::Success ? DrawAndGrant(std::max(count, 1)) : Rows();
        if (rows.empty()) return Fail(onFailed);
        if (onSuccess) onSuccess(rows);
    });
}

GamblingManager::Rows GamblingManager::DrawAndGrant(int count) {
    if (!CanAffordTurns(count)) return {};
    Rows rows(count);
    std::ranges::generate(rows, DrawRewardRow);
    // All rows come from the same table, so if the first is there, the others are too. Drawing
    // before paying means that an empty table costs the player nothing.
    if (!rows.front() || !PayForTurns(count)) return {};

    ClearCurrentGamblingRuntimeState();
    const std::int64_t now = UnixNow();
    for (const LaohujiRewardVO* row : rows) {
        // Each row becomes the current turn for a moment, because GrantCurrentReward and MarkDrawn
        // read gamblingResult_. It counts as settled, since the price of all turns was paid above.
        gamblingResult_ = GamblingData{.resultID = row->id, .settlementCompleted = true};
        GrantCurrentReward();
        MarkDrawn(false, now);
    }
    return rows;
}

void GamblingManager::Fail(const Callback& onFailed) {
    // Clears first, so that a new turn started by the callback isn't wiped afterwards.
    ClearCurrentGamblingRuntimeState();
    if (onFailed) onFailed();
}

// ---- The current turn

const LaohujiRewardVO* GamblingManager::CurrentRow() const {
    if (!gamblingResult_) return nullptr;
    const LaohujiRewardVO* row = LaohujiRewardCfg::Instance().GetData(gamblingResult_->resultID);
    if (!row) Log::Error("没有读取到老虎机配置,ID为:{0}", gamblingResult_->resultID);  // no such row
    return row;
}

bool GamblingManager::TryFinalizeCurrentGambling(bool grantRewardImmediately) {
    if (!gamblingResult_) return false;
    // Lets settling and granting be separate calls: a first call with false pays and records the
    // turn, and a later one with true skips this block and only grants.
    if (!gamblingResult_->settlementCompleted) {
        // Checks the day again, because another free turn may have been settled since this one was drawn.
        const bool isAd = gamblingResult_->isAd;
        if (isAd ? !CanGambling(true) : !PayForTurns(1)) return false;
        gamblingResult_->settlementCompleted = true;
        MarkDrawn(isAd, UnixNow());
    }
    return !grantRewardImmediately || GrantCurrentReward();
}

bool GamblingManager::GrantCurrentReward() {
    const LaohujiRewardVO* row = CurrentRow();
    // exchange sets the flag and returns its old value, so a second call adds nothing and returns
    // false. Without a row the flag stays unset.
    if (!row || std::exchange(gamblingResult_->rewardGranted, true)) return false;
    GeneralRewardManager::AddReward(row->stuffTypeList, row->stuffIDList, row->stuffNumList, false);
    return true;
}

void GamblingManager::ClearCurrentGamblingRuntimeState() {
    Visitor::EventCenter()->RemoveListenersOf(this);
    onReset_ = nullptr;
    gamblingResult_.reset();
}

void GamblingManager::AbortCurrentGambling(bool invokeResetCallback) {
    // Copied, because clearing the state empties onReset_ before the callback is called.
    const Callback onReset = onReset_;
    ClearCurrentGamblingRuntimeState();
    if (invokeResetCallback && onReset) onReset();
}

// ---- History and saving

void GamblingManager::MarkDrawn(bool isAd, std::int64_t now) {
    (isAd ? state_.lastAdDrawDayKey : state_.lastPaidDrawDayKey) = GetDayKeyForCurrentZone(now);
    // Takes the result from the current turn, so gamblingResult_ must be set before the call;
    // otherwise the day is stored but no record is added.
    if (gamblingResult_) AddHistoryRecord(gamblingResult_->resultID, gamblingResult_->isAd, now);
    MarkDirty();
    if (WindowManager* windows = Visitor::Window()) windows->SendCmd(UICMD::RefreshOutsideFunctionEntries);
}

void GamblingManager::AddHistoryRecord(int resultID, bool isAd, std::int64_t unixSeconds) {
    std::vector<GamblingHistoryRecord>& history = state_.gamblingHistory;
    history.push_back({unixSeconds, resultID, isAd});

    const int cap = GlobalDefine::Instance()->GamblingHistoryMaxCount;
    // New records go to the end, so the oldest are dropped from the front: with 12 records and a
    // cap of 10, the first 2 go. A cap of 0 or less keeps all.
    if (cap > 0 && std::ssize(history) > cap) history.erase(history.begin(), history.end() - cap);
    MarkDirty();
}

std::vector<GamblingHistoryRecord> GamblingManager::GetHistoryDescending() const {
    return {state_.gamblingHistory.rbegin(), state_.gamblingHistory.rend()};
}

void GamblingManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, "GamblingSaveDataSnapShot", state_); }

void GamblingManager::OnDeExpose(const ISaveData& leaf) {
    // Empties the state first, so that days and records of a previously loaded save can't remain.
    state_ = {};
    ReadEntry(leaf, "GamblingSaveDataSnapShot", state_);
}

}  // namespace tallivar
