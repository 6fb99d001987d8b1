/*
 * Counts the play time of minors and guests and opens warnings when it is used up or when a minor
 * plays outside the allowed hours. InitSystem builds the windows and requests the settings.
 * RestartSystem then asks which kind of day it is, and the reply selects today's rule into
 * timeLimitData_. From then on OnFrame adds the elapsed time to a saved counter about every 15
 * seconds and repeats the checks. Without the settings RestartSystem does nothing, and without a
 * rule no time is counted.
 */
#include "game/services/playtime/AntiAddictionSystem.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <string_view>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/Json.h"
#include "engine/core/files/Preferences.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/ParseNumber.h"
#include "engine/core/time/Calendar.h"
#include "engine/core/time/Time.h"
#include "engine/net/WebRequest.h"
#include "game/services/account/Exchange.h"
#include "game/services/account/Secrets.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/panels/PanelCanvas.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/panels/ServiceStore.h"
#include "game/services/playtime/AntiSaveDB.h"
#include "game/services/playtime/AntiSetting.h"
#include "game/services/playtime/AntiSettingData.h"
#include "game/services/playtime/AntiUtil.h"
#include "game/services/playtime/PlayTimeScreens.h"
#include "game/state/saving/GameManager.h"

namespace tallivar {
namespace {

constexpr std::string_view settingCacheKey = "SettingDataCache";
constexpr double secondsBetweenCountings = 15;

bool IsRegistrationOpen() { return AntiGUIControl().IsWindowShow(PlayTimeWindows::registration); }
// Guests have a counter of their own. CheckDay clears only PlaySeconds, so the guests' seconds run
// on over several days until CleanPlayInfo.
const AntiSaveDB::StoredInt& PlayedSecondsOf(bool isGuest) { return isGuest ? AntiSaveDB::GuestPlaySeconds : AntiSaveDB::PlaySeconds; }

}  // namespace

void StartPlayTimeCompliance() {
    if (GameManager::UseStandaloneOfflineMode() && AntiSetting::Instance().projectName.empty()) return;
    AntiAddictionSystem::Instance()->InitSystem("");
}

// ---- Starting

void AntiAddictionSystem::InitSystem(const std::string& userId, SceneObject* parent, std::optional<AntiData> data) {
    Log::Info("Init AntiAddictionSystem");
    if (hasInit_) {
        Log::Error("已经初始化过了");  // already initialised
        return LoadSettingData();
    }
    // "Fill in the project's name, which must be registered with the service first"
    if (AntiSetting::Instance().projectName.empty()) return Log::Error("请填写项目名称AntiSetting.projectName(需要先在公司后台注册)");

    antiData_ = data.value_or(AntiData{.userId = userId});
    canvas_ = PanelCanvas::CreateForPlayTime({antiData_.devWidth, antiData_.devHeight}, parent);
    AntiGUIControl().Internal_Init(*canvas_->windowLayer);
    AntiGUIControl().On_WindowChangeHandle.Add(this, [this] { OnBusyStateChanged.Raise(); });
    // Set only after the canvas exists, so a call that stopped at the empty project name can be
    // repeated in full.
    hasInit_ = true;
    // In offline mode this first call requests nothing, so settingData_ stays empty and
    // OnLoadDataFinishHandle isn't raised.
    if (!AntiSetting::Instance().isOfflineMode) LoadSettingData();
}

void AntiAddictionSystem::LoadSettingData() {
    const std::string body = PublishInformation::SendJson("projectName", AntiSetting::Instance().projectName);
    Log::Info(body);
    Exchange(AntiSetting::Instance().isAntiDataUrl, JsonPostOptions(body), [self = Ref(this)](const WebRequest& request) {
        if (self) self->OnSettingReply(request);
    });
}

void AntiAddictionSystem::OnSettingReply(const WebRequest& request) {
    std::optional<AntiSettingData> received = AntiSettingData::FromReply(request.Text());
    if (received) {
        // Only a reply that could be read reaches the cache, so a bad one can't overwrite the last
        // good settings.
        The<Preferences>().Set(settingCacheKey, request.Text());
        The<Preferences>().Save();
    } else {
        Log::Info("isAntiDataUrl:{0} {1}", AddressForLog(AntiSetting::Instance().isAntiDataUrl),
                  request.Failed() ? request.Error() : "The settings are unreadable");
        received = AntiSettingData::FromReply(The<Preferences>().Text(settingCacheKey));
    }
    // If the cache is unreadable too, the settings from an earlier reply stay in use. The event
    // below is raised in either case, so listeners must check SettingData themselves.
    received ? void(settingData_ = std::move(received)) : void(OpenWarning(WarningType::failAnitSettingData));
    OnLoadDataFinishHandle.Raise();
}

void AntiAddictionSystem::StartSystem(const std::string& userId) {
    Log::Info("Start AntiAddictionSystem");
    // An empty id keeps the one that InitSystem was given.
    if (!userId.empty()) antiData_.userId = userId;
    Call(&AntiAddictionSystem::RestartSystem, 1);
}

void AntiAddictionSystem::RestartSystem() {
    if (!settingData_) return;
    // Adults skip the request for the kind of day, so no rule is selected for them here.
    if (IsAdult()) return CheckShowPrivacy();
    Exchange(settingData_->generalSettingData.isHolidayUrl, {}, [self = Ref(this)](const WebRequest& request) {
        if (self) self->OnHolidayReply(request);
    });
}

void AntiAddictionSystem::OnHolidayReply(const WebRequest& request) {
    const Json reply = ServiceJson::TryParse(request.Text()).value_or(Json());
    // Text that isn't JSON, or has no number as its result, ends in the warning. The rule selected
    // earlier, if there is one, then stays in force.
    if (const std::optional<int> holidayMode = ParseNumber<int>(ServiceJson::TextOf(reply["result"]))) {
        Log::Info("holidayMode:{0}", *holidayMode);
        CheckTimeLimit(*holidayMode);
        CheckPayDate();
    } else {
        Log::Info("isHolidayUrl:{0} {1}", AddressForLog(settingData_->generalSettingData.isHolidayUrl), request.Error());
        OpenWarning(WarningType::failHolidayData);
    }
    CheckShowPrivacy();
}

void AntiAddictionSystem::RequestHoliday() {
    if (!settingData_) return;
    Log::Info("开始请求节假日信息");  // asking for the holiday
    Exchange(settingData_->generalSettingData.isHolidayUrl, {}, [self = Ref(this)](const WebRequest& request) {
        // A failed request leaves isHoliday_ as it was. The flag doesn't influence the rule, which
        // depends on the mode that OnHolidayReply reads.
        if (!self || request.Failed()) return;
        self->isHoliday_ = request.Text() != "0";
        Log::Info("今天是否是节假日：{0}====={1}", self->isHoliday_, ReplyForLog(request.Text()));  // whether today is one
        self->CheckTimeEnd();
        if (self->IsTimeLimit()) ShowPlayTimeLabel();
    });
}

// Another player needs a new rule and a new clock, which start with that player's start-up check.
void AntiAddictionSystem::SetCustomSaveFile(std::optional<ServiceStore> file) {
    AntiSaveDB::SetCustomSaveFile(std::move(file));
    timeLimitData_.reset();
    lastTime_.reset();
    OnTimeUIStateChanged.Raise();
}

SceneObject* AntiAddictionSystem::AntiUILayer() const { return canvas_ ? canvas_->topLayer.Get() : nullptr; }
bool AntiAddictionSystem::IsBusy() { return !AntiGUIControl().CurrentWindowList().empty(); }

bool AntiAddictionSystem::IsLanguageEnable() {
    const std::string& language = The<System>().Language();
    // Only Simplified Chinese counts: "zh-Hans-CN" matches by its prefix, while "zh-TW" and
    // "zh-Hant" don't match.
    return language == "zh" || language == "zh-CN" || language == "zh-SG" || language.starts_with("zh-Hans");
}

bool AntiAddictionSystem::OpenWarning(WarningType type) {
    // Warnings don't replace each other. The result tells CheckTimeEnd whether its own warning was
    // really opened.
    if (AntiGUIControl().IsWindowShow(PlayTimeWindows::warning)) return false;
    AntiGUIControl().OpenWindow(PlayTimeWindows::warning, false, {type});
    return true;
}

// ---- The player

bool AntiAddictionSystem::IsGuest() const { return AntiSaveDB::IsGuest.Get() == 1; }
bool AntiAddictionSystem::IsRegistered() const { return IsGuest() || !AntiSaveDB::BirthDay.Get().empty(); }

int AntiAddictionSystem::CurrentAge() const {
    const std::optional<DateTime> birthday = AntiUtil::ParseDate(AntiSaveDB::BirthDay.Get());
    // An unreadable or empty birthday gives -1, so such a player is treated as a minor.
    return birthday ? AntiUtil::GetAge(*birthday) : -1;
}

void AntiAddictionSystem::CheckRegister() {
    // A guest counts as registered but is still asked for a real name. A minor with a saved
    // birthday isn't asked again.
    if (!IsAdult() && (!IsRegistered() || IsGuest())) AntiGUIControl().OpenWindow(PlayTimeWindows::registration);
}

void AntiAddictionSystem::Internal_RegisterSuccess(const std::string& identityNumber) {
    // Clearing the flag also switches PlayedSeconds from the guests' counter to PlaySeconds.
    AntiSaveDB::IsGuest.Set(0);
    // Only the birthday is taken from the identity number; the number itself isn't saved here.
    AntiSaveDB::BirthDay.Set(AntiUtil::GetBrithdayFromIdCard(identityNumber));
    AntiSaveDB::SaveNow();
    Log::Info("实名认证成功,生日：*** 是否成年：{0}", IsAdult());  // verified; birthday; whether adult
    if (!IsAdult()) OpenWarning(WarningType::underAgeWarning);
    ShowPlayTimeToast(AntiSetting::Received().generalSettingData.registerSuccessText, MessageBoardType::Normal);
    OnTimeUIStateChanged.Raise();
}

void AntiAddictionSystem::CheckShowPrivacy() {
    if (settingData_ && settingData_->generalSettingData.showPrivacy && AntiSaveDB::HasAgreePrivacy.Get() != 1) ShowPrivacy();
}

void AntiAddictionSystem::ShowPrivacy() { AntiGUIControl().OpenWindow(PlayTimeWindows::privacy); }

void AntiAddictionSystem::CleanAllInfo() {
    AntiSaveDB::CleanPlayInfo();
    AntiSaveDB::BirthDay.Set("");
    CleanPayInfo();
}

// ---- Play time

int AntiAddictionSystem::PlayedSeconds() const { return std::max(PlayedSecondsOf(IsGuest()).Get(), 0); }
void AntiAddictionSystem::SetPlayedSeconds(int seconds) { PlayedSecondsOf(IsGuest()).Set(seconds); }

int AntiAddictionSystem::AllowPlaySeconds() const {
    // 0 also stands for "no daily limit", so callers have to test isLimitAccumulative before they
    // take it as used-up time.
    return !IsAdult() && timeLimitData_ && timeLimitData_->isLimitAccumulative ? timeLimitData_->limitAccumulativeValue : 0;
}

bool AntiAddictionSystem::IsInLimitTime() const {
    if (IsGuest() || !timeLimitData_) return false;
    const DateTime now = The<Calendar>().Now();
    const std::int64_t second = AntiDate_HMS{now.hour, now.minute, now.second}.SecondOfDay();
    // Both ends are allowed. With hours from 08:00:00 (28800) to 22:00:00 (79200), second 79200 is
    // inside and 79201 is outside. The start must not be later than the end, or every second would
    // be outside.
    return second < timeLimitData_->startTime.SecondOfDay() || second > timeLimitData_->endTime.SecondOfDay();
}

void AntiAddictionSystem::StopLimitTimePeriod() {
    if (timeLimitData_) timeLimitData_->isLimitTimePeriod = false;
}

void AntiAddictionSystem::RestoreLimitTimePeriod() {
    // Brings back what the service specified, which may be no allowed hours at all.
    // StopLimitTimePeriod overwrites only the copy in timeLimitData_.
    if (timeLimitData_ && IsRegistered()) timeLimitData_->isLimitTimePeriod = serviceLimitsTimePeriod_;
}

void AntiAddictionSystem::CheckTimeLimit(int holidayMode) {
    // settingData_ is read without a test because RestartSystem checks it before it sends the
    // request that leads here.
    timeLimitData_ = settingData_->generalSettingData.timeLimitSetting.RuleFor(holidayMode, The<Calendar>().Now().Weekday());
    serviceLimitsTimePeriod_ = timeLimitData_ && timeLimitData_->isLimitTimePeriod;
    // Play time is checked only for registered players. Others first get the registration window
    // or a warning.
    if (IsRegistered()) return CheckTimeLimitState();
    AntiSetting::Instance().isApplyAuditMode ? CheckRegister() : void(OpenWarning(WarningType::warning));
}

void AntiAddictionSystem::CheckTimeLimitState() {
    // Tested again because InvokeCheckTimeLimitState can bring control here without a reply from
    // the service.
    if (!settingData_) return;
    if (!timeLimitData_) return void(OpenWarning(WarningType::noData));
    CheckTimeEnd();  // called before the label is shown, which would show yesterday's minutes
    if (IsTimeLimit()) ShowPlayTimeLabel();
    CheckTimeLimitQuantum();
}

void AntiAddictionSystem::CheckTimeEnd() {
    if (!timeLimitData_ || !timeLimitData_->isLimitAccumulative) return;
    CheckDay();
    // With 5400 seconds allowed, 5399 played leave 1 and nothing happens, while 5400 leave 0 and
    // open the warning. isTimeEnd_ stops the counting in OnFrame, so it is set only if the warning
    // did open. Otherwise the next counting tries again.
    if (IsTimeLimit() && RemainSeconds() < 1 && !IsRegistrationOpen() && OpenWarning(WarningType::timeEnd)) isTimeEnd_ = true;
}

void AntiAddictionSystem::CheckTimeLimitQuantum() {
    // IsInLimitTime has to come first: it is false without a rule, which protects the access to
    // timeLimitData_ after it.
    if (IsInLimitTime() && timeLimitData_->isLimitTimePeriod && !IsAdult() && !IsRegistrationOpen()) OpenWarning(WarningType::limitTime);
}

void AntiAddictionSystem::CheckDay() {
    const std::string today = The<Calendar>().Now().ToText("yyyy-MM-dd");
    // Any other date starts a new day, also an earlier one after the clock was set back.
    if (AntiSaveDB::PlayDay.Get() == today) return;
    AntiSaveDB::PlayDay.Set(today);
    Log::Info("保存游玩天数：{0}", today);  // the day of play is saved
    AntiSaveDB::PlaySeconds.Set(0);
    AntiSaveDB::SaveNow();
}

void AntiAddictionSystem::OnFrame() {
    if (!timeLimitData_ || isTimeEnd_) return;
    // Checks the time first, so that most frames don't read from the store.
    const double elapsed = Time::Now() - lastTime_.value_or(Time::Now());
    if (lastTime_ && elapsed <= secondsBetweenCountings) return;
    // Forgets the clock while nothing is to be counted. Otherwise that whole span would be added
    // once the player's time counts again.
    if (!IsTimeLimit() || !IsRegistered()) return lastTime_.reset();
    // The first pass only starts the clock, because there is no earlier moment to measure from.
    if (!std::exchange(lastTime_, Time::Now())) return;

    // Runs before the addition, so a span across midnight counts for the new day: 5000 seconds
    // from yesterday become 0 and then 15.
    CheckDay();
    // The cast drops fractions, so 600 + 15.02 is saved as 615. The upper bound keeps the sum
    // within the range of int.
    SetPlayedSeconds(static_cast<int>(std::min<double>(PlayedSeconds() + elapsed, std::numeric_limits<int>::max())));
    AntiSaveDB::SaveNow();
    OnPlayTimeChanged.Raise();
    CheckTimeEnd();
    CheckTimeLimitQuantum();
    CheckPayDate();
}

}  // namespace tallivar
