/*
 * Turns a reply of the compliance service into play-time rules, payment limits and texts, and
 * answers questions about them. FromReply reads the JSON, for which the Describe functions tie the
 * keys to members, from AntiSettingData down through the nested records. After that, RuleFor picks
 * the time rule for a day and TextOf builds the text of a warning. Neither changes the data, so
 * they can be called in any order.
 */
#include "game/services/playtime/AntiSettingData.h"

#include <algorithm>

#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/Format.h"
#include "game/services/account/ServiceJson.h"

namespace tallivar {

// Takes the entries in their order, so an earlier entry wins over later ones that also fit the
// day.
std::optional<AntiTimeLimitSetting> AntiTimeLimitData::RuleFor(int holidayMode, int weekday) const {
    for (const SingleTimeLimitData& entry : settings) {
        if (std::ranges::count(entry.limitMode, holidayMode) == 0) continue;
        // The setting can itself be empty. Then the search ends here with no rule, while an entry
        // without dayLimitData is passed over by the next line.
        if (entry.limitCondition == 0 && entry.dayLimitData) return entry.dayLimitData->setting;
        if (entry.limitCondition != 1) continue;
        // If no list contains the weekday, the outer loop goes on with the next entry.
        for (const AntiTimeLimitData_WeekData& days : entry.weekLimitData.weekDataList) {
            if (std::ranges::count(days.week, weekday) > 0) return days.setting;
        }
    }
    return std::nullopt;
}

std::optional<AntiSettingData> AntiSettingData::FromReply(std::string_view reply) {
    // An unreadable reply becomes an empty Json, which fails the check below just like a reply
    // without the records.
    const Json data = ServiceJson::TryParse(reply).value_or(Json())["data"];
    if (!data["projectSettingData"].IsRecord() || !data["generalSettingData"].IsRecord()) return std::nullopt;
    // FromJson takes text, so the part under "data" is written out again. Whatever surrounds it in
    // the reply is dropped.
    return ServiceJson::FromJson<AntiSettingData>(data.Dump());
}

std::string AntiSettingData::TextOf(WarningType warning) const {
    const AntiGeneralSettingData& texts = generalSettingData;
    // Also used for the payment limits below, so a game without paid content gets noPayText for
    // them.
    const std::string& payText = projectSettingData.hasPayContent ? texts.payText : texts.noPayText;
    const int rate = texts.limitTimeTextRate;
    switch (warning) {
        // The service's text is itself a pattern, which is filled with the time limit first and
        // the payment text second.
        case WarningType::warning: return Format(texts.warningText, texts.timeLimitText, payText);
        // Only -1, 0 and 1 are passed on; a rate of 2, for example, becomes 0.
        case WarningType::timeEnd: return Format(texts.timeEndText, rate >= -1 && rate <= 1 ? rate : 0);
        case WarningType::limitTime: return texts.limitHourText;
        case WarningType::underAgeWarning: return Format(texts.registerSuccessText_UnderAge, texts.timeLimitText);
        case WarningType::noData: return texts.noDataText;
        // "The rules couldn't be fetched, check the network"
        case WarningType::failAnitSettingData: return "获取防沉迷信息失败,请检查网络连接";
        // "The holidays couldn't be fetched, check the network"
        case WarningType::failHolidayData: return "获取节假日信息失败,请检查网络连接";
        // The comparison relies on the order of WarningType: the payment limits must stay together
        // from limitPayOnce to limitPayPermanent. A value outside the enumeration gives an empty
        // text.
        default: return warning >= WarningType::limitPayOnce && warning <= WarningType::limitPayPermanent ? payText : "";
    }
}

// The ranges aren't checked here. SecondOfDay turns 21:30:00 into 21 * 3600 + 30 * 60 = 77400.
void AntiDate_HMS::Describe(Fields<AntiDate_HMS>& f) {
    f("hour", &AntiDate_HMS::hour);
    f("minute", &AntiDate_HMS::minute);
    f("second", &AntiDate_HMS::second);
}

void AntiTimeLimitSetting::Describe(Fields<AntiTimeLimitSetting>& f) {
    f("isLimitAccumulative", &AntiTimeLimitSetting::isLimitAccumulative);
    f("limitAccumulativeValue", &AntiTimeLimitSetting::limitAccumulativeValue);
    f("isLimitTimePeriod", &AntiTimeLimitSetting::isLimitTimePeriod);
    f("startTime", &AntiTimeLimitSetting::startTime);
    f("endTime", &AntiTimeLimitSetting::endTime);
}

void AntiTimeLimitData_DayData::Describe(Fields<AntiTimeLimitData_DayData>& f) { f("setting", &AntiTimeLimitData_DayData::setting); }

// Hides the Describe of the base, so the inherited setting must be listed here again.
void AntiTimeLimitData_WeekData::Describe(Fields<AntiTimeLimitData_WeekData>& f) {
    f("week", &AntiTimeLimitData_WeekData::week);
    f("setting", &AntiTimeLimitData_WeekData::setting);
}

void AntiTimeLimitData_WeekDatas::Describe(Fields<AntiTimeLimitData_WeekDatas>& f) {
    f("weekDataList", &AntiTimeLimitData_WeekDatas::weekDataList);
}

// limitCondition decides which of the two rule records RuleFor looks at. An entry with an empty
// limitMode never applies.
void SingleTimeLimitData::Describe(Fields<SingleTimeLimitData>& f) {
    f("limitMode", &SingleTimeLimitData::limitMode);
    f("limitCondition", &SingleTimeLimitData::limitCondition);
    f("dayLimitData", &SingleTimeLimitData::dayLimitData);
    f("weekLimitData", &SingleTimeLimitData::weekLimitData);
}

void AntiTimeLimitData::Describe(Fields<AntiTimeLimitData>& f) { f("settings", &AntiTimeLimitData::settings); }

void AntiPayData::Describe(Fields<AntiPayData>& f) {
    f("payLimitType", &AntiPayData::payLimitType);
    f("limitValue", &AntiPayData::limitValue);
}

void AntiPayDatas::Describe(Fields<AntiPayDatas>& f) { f("datas", &AntiPayDatas::datas); }

// As maxAge is exclusive, bands of 8 to 16 and 16 to 18 don't overlap: a player aged 16 is in the
// second.
void AntiPayRange::Describe(Fields<AntiPayRange>& f) {
    f("minAge", &AntiPayRange::minAge);
    f("maxAge", &AntiPayRange::maxAge);
    f("payDatas", &AntiPayRange::payDatas);
}

void AntiPaySetting::Describe(Fields<AntiPaySetting>& f) { f("limitSettings", &AntiPaySetting::limitSettings); }

void AntiProjectSettingData::Describe(Fields<AntiProjectSettingData>& f) {
    f("aboveAge", &AntiProjectSettingData::aboveAge);
    f("ageTipContent", &AntiProjectSettingData::ageTipContent);
    f("hasPayContent", &AntiProjectSettingData::hasPayContent);
}

void AntiGeneralSettingData::Describe(Fields<AntiGeneralSettingData>& f) {
    f("supportAntiAddictionSystem", &AntiGeneralSettingData::supportAntiAddictionSystem);
    f("showPrivacy", &AntiGeneralSettingData::showPrivacy);
    // This and the next five are texts despite their names, not flags.
    f("isHolidayUrl", &AntiGeneralSettingData::isHolidayUrl);
    f("isRealIdUrl", &AntiGeneralSettingData::isRealIdUrl);
    f("isPrivacyUrl", &AntiGeneralSettingData::isPrivacyUrl);
    f("isGameUrl", &AntiGeneralSettingData::isGameUrl);
    f("isGameEnUrl", &AntiGeneralSettingData::isGameEnUrl);
    f("isContactInformation", &AntiGeneralSettingData::isContactInformation);
    f("paySetting", &AntiGeneralSettingData::paySetting);
    f("timeLimitSetting", &AntiGeneralSettingData::timeLimitSetting);
    f("privacyTips", &AntiGeneralSettingData::privacyTips);
    f("registerTips", &AntiGeneralSettingData::registerTips);
    f("warningText", &AntiGeneralSettingData::warningText);
    f("timeEndText", &AntiGeneralSettingData::timeEndText);
    f("noDataText", &AntiGeneralSettingData::noDataText);
    f("limitHourText", &AntiGeneralSettingData::limitHourText);
    f("registerSuccessText_UnderAge", &AntiGeneralSettingData::registerSuccessText_UnderAge);
    f("limitTimeTextRate", &AntiGeneralSettingData::limitTimeTextRate);
    f("playTimeText", &AntiGeneralSettingData::playTimeText);
    f("registerSuccessText", &AntiGeneralSettingData::registerSuccessText);
    f("timeLimitText", &AntiGeneralSettingData::timeLimitText);
    f("payText", &AntiGeneralSettingData::payText);
    f("noPayText", &AntiGeneralSettingData::noPayText);
}

void AntiSettingData::Describe(Fields<AntiSettingData>& f) {
    f("projectSettingData", &AntiSettingData::projectSettingData);
    f("generalSettingData", &AntiSettingData::generalSettingData);
}

}  // namespace tallivar
