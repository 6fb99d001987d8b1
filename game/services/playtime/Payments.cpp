// The functions of AntiAddictionSystem for payment limits.

#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Calendar.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSaveDB.h"
#include "game/services/playtime/AntiSettingData.h"
#include "game/services/playtime/AntiUtil.h"

namespace tallivar {
namespace {

// Ties a kind of limit to the service's code, its warning and its saved total. The total is null
// for a single payment, which has nothing to add up, so test it before use.
struct PayLimit {
    PayLimitType kind;
    int serviceCode;
    WarningType warning;
    const AntiSaveDB::StoredInt* total;
    const char* totalInLog;
};

// Checked in this order. The Chinese texts in the log mean "paid today", "paid this week" and so on.
constexpr PayLimit payLimits[] = {
    {PayLimitType::Once, 0, WarningType::limitPayOnce},
    {PayLimitType::Day, 1, WarningType::limitPayDay, &AntiSaveDB::PayAmount_Day, "当日充值金额："},
    {PayLimitType::Week, 2, WarningType::limitPayWeek, &AntiSaveDB::PayAmount_Week, "当周充值金额："},
    {PayLimitType::Month, 3, WarningType::limitPayMonth, &AntiSaveDB::PayAmount_Month, "当月充值金额："},
    {PayLimitType::Year, 4, WarningType::limitPayYear, &AntiSaveDB::PayAmount_Year, "当年充值金额："},
    {PayLimitType::Permanent, 5, WarningType::limitPayPermanent, &AntiSaveDB::PayAmount_Permanent, "永久充值金额："}};

const PayLimit* FindPayLimit(PayLimitType kind) {
    const auto found = std::ranges::find(payLimits, kind, &PayLimit::kind);
    return found == std::end(payLimits) ? nullptr : found;
}

// Weekday is 0 on Sunday, so Sunday goes back (0 + 6) % 7 = 6 days, Monday 0 and Wednesday 2.
DateTime MondayOf(const DateTime& date) { return date.Midnight().PlusDays(-((date.Weekday() + 6) % 7)); }

}  // namespace

bool AntiAddictionSystem::CheckPayAvailable(int amount) {
    if (!hasInit_) return true;
    if (IsGuest()) return false;
    // Adults pass even if the rules haven't arrived, while minors are refused without them.
    if (IsAdult()) return true;
    if (!IsRegistered() || !settingData_) return false;
    // Must come before the totals are read, or yesterday's payments would count against today's
    // limit.
    CheckPayDate();
    for (const PayLimit& limit : payLimits) {
        const int most = CurrentLimitPayAmount(limit.kind);
        // A negative limit means that there is none. With a limit of 20000 and 15000 already paid,
        // 5000 more is allowed but 5001 isn't. The sum has 64 bits so that it can't overflow.
        if (most < 0 || std::int64_t{amount} + (limit.total ? limit.total->Get() : 0) <= most) continue;
        OpenWarning(limit.warning);
        return false;
    }
    return true;
}

// CheckPayAvailable only tests an amount; the totals grow here.
void AntiAddictionSystem::RecordPayAmount(int amount) {
    if (IsAdult()) return;
    for (const PayLimit& limit : payLimits) {
        if (!limit.total) continue;
        // Stops at the largest int instead of wrapping round to a negative total, and at 0 if a
        // negative amount would go below it.
        limit.total->Set(
            static_cast<int>(std::clamp<std::int64_t>(std::int64_t{limit.total->Get()} + amount, 0, std::numeric_limits<int>::max())));
        Log::Info("{0}{1}", limit.totalInLog, limit.total->Get());
    }
    AntiSaveDB::SaveNow();
}

// The result points into settingData_, so don't keep it after the rules are replaced. If bands
// overlap, the first one wins.
const AntiPayRange* AntiAddictionSystem::GetLimitPaySetting(int age) const {
    if (!settingData_) return nullptr;
    for (const AntiPayRange& band : settingData_->generalSettingData.paySetting.limitSettings) {
        if (band.minAge <= age && age < band.maxAge) return &band;
    }
    return nullptr;
}

int AntiAddictionSystem::GetLimitPayAmount(int age, PayLimitType kind) const {
    const AntiPayRange* band = GetLimitPaySetting(age);
    const PayLimit* limit = FindPayLimit(kind);
    if (!band || !limit) return -1;
    const auto found = std::ranges::find(band->payDatas.datas, limit->serviceCode, &AntiPayData::payLimitType);
    // -1 stands for no limit, unlike a limit of 0, which refuses every amount above 0.
    return found == band->payDatas.datas.end() ? -1 : found->limitValue;
}

int AntiAddictionSystem::PayAmount(PayLimitType kind) const {
    const PayLimit* limit = FindPayLimit(kind);
    return limit && limit->total ? limit->total->Get() : -1;
}

int AntiAddictionSystem::RemainPayAmount(PayLimitType kind) const {
    const int most = CurrentLimitPayAmount(kind);
    // PayAmount gives -1 for a single payment; raised to 0, it leaves the whole limit. A total
    // above the limit gives 0, because -1 is kept for no limit.
    return most < 0 ? -1 : std::max(most - std::max(PayAmount(kind), 0), 0);
}

// Clears the permanent total too, which CheckPayDate leaves alone.
void AntiAddictionSystem::CleanPayInfo() {
    for (const PayLimit& limit : payLimits) {
        if (limit.total) limit.total->Set(0);
    }
    AntiSaveDB::SaveNow();
}

// Resets the totals when a new day, week, month or year has begun. Weeks start on Monday.
void AntiAddictionSystem::CheckPayDate() {
    if (IsAdult()) return;
    const DateTime today = The<Calendar>().Now().Midnight();
    const DateTime last{AntiSaveDB::PayYear.Get(), AntiSaveDB::PayMonth.Get(), AntiSaveDB::PayDay.Get()};
    if (last == today) return;

    // A stored date such as 0-0-0 isn't a real day. The week's total is then cleared without
    // calling MondayOf on it.
    const bool isDate = AntiUtil::ParseDate(Format("{0}-{1}-{2}", last.year, last.month, last.day)).has_value();
    if (last.year != today.year) AntiSaveDB::PayAmount_Year.Set(0);
    if (last.year != today.year || last.month != today.month) AntiSaveDB::PayAmount_Month.Set(0);
    // Comparing Mondays keeps a week whole across New Year: 31 December 2024 and 1 January 2025
    // both belong to Monday 30 December, so the week's total stays while those of the day, month
    // and year are cleared.
    if (!isDate || MondayOf(last) != MondayOf(today)) AntiSaveDB::PayAmount_Week.Set(0);
    AntiSaveDB::PayAmount_Day.Set(0);

    AntiSaveDB::PayYear.Set(today.year);
    AntiSaveDB::PayMonth.Set(today.month);
    AntiSaveDB::PayDay.Set(today.day);
    AntiSaveDB::PayWeek.Set(today.Weekday());
    AntiSaveDB::SaveNow();
}

}  // namespace tallivar
