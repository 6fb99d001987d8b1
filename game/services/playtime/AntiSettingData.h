#pragma once

// Rules and texts from the compliance service, which provides the play-time rules for minors. Their fields have the names used in the JSON.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace tallivar {

struct AntiDate_HMS {
    static void Describe(Fields<AntiDate_HMS>& f);
    std::int64_t SecondOfDay() const { return std::int64_t{hour} * 3600 + std::int64_t{minute} * 60 + second; }

    int hour = 0, minute = 0, second = 0;
};

// How long and at which hours a minor may play on one day.
struct AntiTimeLimitSetting {
    static void Describe(Fields<AntiTimeLimitSetting>& f);
    bool isLimitAccumulative = false;
    int limitAccumulativeValue = 0;  // the play time that is allowed each day, in seconds
    bool isLimitTimePeriod = false;
    AntiDate_HMS startTime, endTime;  // the allowed hours, including both ends
};

struct AntiTimeLimitData_DayData {
    static void Describe(Fields<AntiTimeLimitData_DayData>& f);
    std::optional<AntiTimeLimitSetting> setting;
};

struct AntiTimeLimitData_WeekData : AntiTimeLimitData_DayData {
    static void Describe(Fields<AntiTimeLimitData_WeekData>& f);
    std::vector<int> week;  // the weekdays for this rule; 0 is Sunday
};

struct AntiTimeLimitData_WeekDatas {
    static void Describe(Fields<AntiTimeLimitData_WeekDatas>& f);
    std::vector<AntiTimeLimitData_WeekData> weekDataList;
};

struct SingleTimeLimitData {
    static void Describe(Fields<SingleTimeLimitData>& f);
    std::vector<int> limitMode;  // the kinds of days that this applies to, such as holidays, by the service's numbers
    int limitCondition = 0;      // 0: every day, 1: by weekday
    std::optional<AntiTimeLimitData_DayData> dayLimitData;
    AntiTimeLimitData_WeekDatas weekLimitData;
};

struct AntiTimeLimitData {
    static void Describe(Fields<AntiTimeLimitData>& f);
    // Returns the first rule that applies to a day, or nothing. `holidayMode` is the service's number for the kind of day. A `weekday` of 0
    // is Sunday.
    std::optional<AntiTimeLimitSetting> RuleFor(int holidayMode, int weekday) const;

    std::vector<SingleTimeLimitData> settings;
};

struct AntiPayData {
    static void Describe(Fields<AntiPayData>& f);
    int payLimitType = 0;  // 0 limits a single payment, the others all payments: 1 of a day, 2 week, 3 month, 4 year, 5 of all time
    int limitValue = 0;    // the most that may be paid at once or in the period of `payLimitType`, in fen, a hundredth of a yuan
};

struct AntiPayDatas {
    static void Describe(Fields<AntiPayDatas>& f);
    std::vector<AntiPayData> datas;
};

struct AntiPayRange {
    static void Describe(Fields<AntiPayRange>& f);
    int minAge = 0, maxAge = 0;  // in years; the maximum isn't included
    AntiPayDatas payDatas;
};

struct AntiPaySetting {
    static void Describe(Fields<AntiPaySetting>& f);
    std::vector<AntiPayRange> limitSettings;
};

struct AntiProjectSettingData {
    static void Describe(Fields<AntiProjectSettingData>& f);
    int aboveAge = 0;  // the age rating: 0 from 8 years, 1 from 12, 2 from 16
    std::string ageTipContent;
    bool hasPayContent = false;
};

struct AntiGeneralSettingData {
    static void Describe(Fields<AntiGeneralSettingData>& f);
    bool supportAntiAddictionSystem = false, showPrivacy = false;
    std::string isHolidayUrl, isRealIdUrl, isPrivacyUrl, isGameUrl, isGameEnUrl, isContactInformation;
    AntiPaySetting paySetting;
    AntiTimeLimitData timeLimitSetting;
    std::string privacyTips, registerTips, warningText, timeEndText, noDataText, limitHourText, registerSuccessText_UnderAge;
    int limitTimeTextRate = 0;
    std::string playTimeText, registerSuccessText, timeLimitText, payText, noPayText;
};

// The reasons for a warning to the player. Those from 4 to 9 are the payment limits, in the order of the service's codes.
enum class WarningType {
    warning,
    timeEnd,
    limitTime,
    underAgeWarning,
    limitPayOnce,
    limitPayDay,
    limitPayWeek,
    limitPayMonth,
    limitPayYear,
    limitPayPermanent,
    noData,
    failAnitSettingData,
    failHolidayData
};

struct AntiSettingData {
    static void Describe(Fields<AntiSettingData>& f);
    // Reads the rules from the service's reply. The result is empty if the reply is invalid, or lacks `projectSettingData` or
    // `generalSettingData`.
    static std::optional<AntiSettingData> FromReply(std::string_view reply);

    std::string TextOf(WarningType warning) const;

    AntiProjectSettingData projectSettingData;
    AntiGeneralSettingData generalSettingData;
};

}  // namespace tallivar
