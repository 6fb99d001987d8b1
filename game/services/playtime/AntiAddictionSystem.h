#pragma once

#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/services/panels/ServiceStore.h"
#include "game/services/playtime/AntiSettingData.h"

namespace tallivar {

class PanelCanvas;
class SceneObject;
class WebRequest;

enum class PayLimitType { None, Once, Month, Day, Week, Year, Permanent };

// What the rules are started with.
struct AntiData {
    float devWidth = 1920, devHeight = 1080;  // of their canvas
    std::string userId;
};

// The rules for minors, as the compliance service sets them: a real name, an allowance of play time, allowed hours and payment limits.
// Until `InitSystem` has succeeded they allow everything. Amounts are fen.
class AntiAddictionSystem : public SceneSingleton<AntiAddictionSystem> {
public:
    static AntiAddictionSystem* Instance() { return instance(); }

    // Makes the canvas and requests the settings. A second call only requests them again.
    void InitSystem(const std::string& userId, SceneObject* parent = nullptr, std::optional<AntiData> data = {});
    // The start-up check chooses today's rule and applies it: a second later, or at once
    void StartSystem(const std::string& userId);
    void RestartSystem();
    void SetCustomSaveFile(std::optional<ServiceStore> file);

    bool HasInit() const { return hasInit_; }
    const std::string& UserId() const { return antiData_.userId; }
    const std::optional<AntiSettingData>& SettingData() const { return settingData_; }
    const std::optional<AntiTimeLimitSetting>& TimeLimitData() const { return timeLimitData_; }
    SceneObject* AntiUILayer() const;
    static bool IsBusy();  // one of its windows is open
    static bool IsLanguageEnable();
    // Whether the rules could run here, and whether this game asks for them of its own accord
    static constexpr bool IsPlatformEnable() { return true; }
    static constexpr bool IsGamePlatformEnable() { return false; }
    static constexpr bool IsEnable() { return false; }

    // The player. The age is -1 without a readable birthday
    bool IsGuest() const;
    bool IsRegistered() const;
    int CurrentAge() const;
    bool IsAdult() const { return CurrentAge() >= 18; }
    bool IsTimeLimit() const { return IsGuest() || !IsAdult(); }
    void CheckRegister();
    void Internal_RegisterSuccess(const std::string& identityNumber);
    void CheckShowPrivacy();
    void ShowPrivacy();
    void CleanAllInfo();

    // Play time
    int PlayedSeconds() const;
    void SetPlayedSeconds(int seconds);
    int PlayedMinutes() const { return PlayedSeconds() / 60; }
    int AllowPlaySeconds() const;
    int AllowPlayMinutes() const { return MinutesBegun(AllowPlaySeconds()); }
    int RemainSeconds() const { return PlayedSeconds() < AllowPlaySeconds() ? AllowPlaySeconds() - PlayedSeconds() : 0; }
    int RemainMinutes() const { return MinutesBegun(RemainSeconds()); }
    bool IsInLimitTime() const;  // outside the allowed hours
    bool IsCanShowTimeUI() const { return IsRegistered() && !IsAdult() && timeLimitData_ && timeLimitData_->isLimitAccumulative; }
    void InvokeCheckTimeLimitState(float delay) { Call(&AntiAddictionSystem::CheckTimeLimitState, delay); }
    void CheckTimeEnd();
    void StopLimitTimePeriod();
    void RestoreLimitTimePeriod();

    // Payments. A refusal by a limit opens its warning. Limits and totals are -1 where there is none
    bool CheckPayAvailable(int amount);
    void RecordPayAmount(int amount);
    int CurrentLimitPayAmount(PayLimitType kind) const { return IsAdult() ? -1 : GetLimitPayAmount(CurrentAge(), kind); }
    int GetLimitPayAmount(int age, PayLimitType kind) const;
    const AntiPayRange* GetLimitPaySetting(int age) const;
    int PayAmount(PayLimitType kind) const;
    int RemainPayAmount(PayLimitType kind) const;
    void CleanPayInfo();

    // The older holiday query, whose reply is "0" or anything else
    void RequestHoliday();
    bool IsHoliday() const { return isHoliday_; }

    // False while another warning is shown.
    static bool OpenWarning(WarningType type);

    Event<> OnPlayTimeChanged, OnTimeUIStateChanged, OnLoadDataFinishHandle, OnBusyStateChanged;

    void Init() override { GetObject().SetName("AntiAddictionSystem"); }
    void OnFrame() override;

private:
    static int MinutesBegun(int seconds) { return seconds / 60 + (seconds % 60 > 0 ? 1 : 0); }

    void LoadSettingData();
    void OnSettingReply(const WebRequest& request);
    void OnHolidayReply(const WebRequest& request);
    void CheckTimeLimit(int holidayMode);
    void CheckTimeLimitState();
    void CheckTimeLimitQuantum();
    void CheckDay();
    void CheckPayDate();

    bool hasInit_ = false, isTimeEnd_ = false, isHoliday_ = false;
    std::optional<double> lastTime_;  // of the last counting
    AntiData antiData_;
    Ref<PanelCanvas> canvas_;
    std::optional<AntiSettingData> settingData_;
    std::optional<AntiTimeLimitSetting> timeLimitData_;
    bool serviceLimitsTimePeriod_ = false;  // what today's rule said before anybody stopped that
};

// For the start-up. The shipped game is offline and has no project name, so this does nothing.
void StartPlayTimeCompliance();

}  // namespace tallivar
