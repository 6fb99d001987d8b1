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

// Parameters for starting the play-time rules.
struct AntiData {
    float devWidth = 1920, devHeight = 1080;  // the size that the windows of the play-time rules were designed for
    std::string userId;
};

// Applies the rules for minors that the compliance service defines: registration by real name, a daily play time, allowed hours and limits
// for payments. Until `InitSystem` has succeeded everything is allowed. Amounts of money are in fen, a hundredth of a yuan.
class AntiAddictionSystem : public SceneSingleton<AntiAddictionSystem> {
public:
    static AntiAddictionSystem* Instance() { return instance(); }

    // Creates the canvas for the windows of the rules, and requests the rules. `data` replaces `userId`, and sets the size that the windows
    // were designed for. Further calls only request the rules again.
    void InitSystem(const std::string& userId, SceneObject* parent = nullptr, std::optional<AntiData> data = {});
    // Find today's rule and apply it: `StartSystem` a second later, `RestartSystem` at once
    void StartSystem(const std::string& userId);
    void RestartSystem();
    void SetCustomSaveFile(std::optional<ServiceStore> file);

    bool HasInit() const { return hasInit_; }
    const std::string& UserId() const { return antiData_.userId; }
    const std::optional<AntiSettingData>& SettingData() const { return settingData_; }
    const std::optional<AntiTimeLimitSetting>& TimeLimitData() const { return timeLimitData_; }
    SceneObject* AntiUILayer() const;
    static bool IsBusy();  // whether a window of the play-time rules is open
    static bool IsLanguageEnable();
    // Whether the play-time rules can run on this platform, and whether they are switched on. Nothing calls these functions:
    // `StartPlayTimeCompliance` decides whether the rules start
    static constexpr bool IsPlatformEnable() { return true; }
    static constexpr bool IsGamePlatformEnable() { return false; }
    static constexpr bool IsEnable() { return false; }

    // The player's registration and age. The age is -1 if there is no valid birthday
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

    // The time that was played today, and the time that is allowed
    int PlayedSeconds() const;
    void SetPlayedSeconds(int seconds);
    int PlayedMinutes() const { return PlayedSeconds() / 60; }
    int AllowPlaySeconds() const;
    int AllowPlayMinutes() const { return MinutesBegun(AllowPlaySeconds()); }
    int RemainSeconds() const { return PlayedSeconds() < AllowPlaySeconds() ? AllowPlaySeconds() - PlayedSeconds() : 0; }
    int RemainMinutes() const { return MinutesBegun(RemainSeconds()); }
    bool IsInLimitTime() const;  // whether the present time is outside the allowed hours
    bool IsCanShowTimeUI() const { return IsRegistered() && !IsAdult() && timeLimitData_ && timeLimitData_->isLimitAccumulative; }
    void InvokeCheckTimeLimitState(float delay) { Call(&AntiAddictionSystem::CheckTimeLimitState, delay); }
    void CheckTimeEnd();
    void StopLimitTimePeriod();
    void RestoreLimitTimePeriod();

    // Payments and their limits, in fen, a hundredth of a yuan. If a limit forbids a payment, its warning is opened. A limit that isn't set
    // is -1, and so is the amount paid for `Once`, because single payments aren't added up
    bool CheckPayAvailable(int amount);
    void RecordPayAmount(int amount);
    int CurrentLimitPayAmount(PayLimitType kind) const { return IsAdult() ? -1 : GetLimitPayAmount(CurrentAge(), kind); }
    int GetLimitPayAmount(int age, PayLimitType kind) const;
    const AntiPayRange* GetLimitPaySetting(int age) const;
    int PayAmount(PayLimitType kind) const;
    int RemainPayAmount(PayLimitType kind) const;
    void CleanPayInfo();

    // Asks the service in an older way whether today is a holiday. Any reply other than "0" means that it is
    void RequestHoliday();
    bool IsHoliday() const { return isHoliday_; }

    // Opens the warning for a reason. Returns false if another warning is already open.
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
    std::optional<double> lastTime_;  // when the play time was last increased, in seconds of scaled time
    AntiData antiData_;
    Ref<PanelCanvas> canvas_;
    std::optional<AntiSettingData> settingData_;
    std::optional<AntiTimeLimitSetting> timeLimitData_;
    bool serviceLimitsTimePeriod_ = false;  // whether today's rule has allowed hours, even after StopLimitTimePeriod
};

// Starts the play-time rules if they are configured. The game ships without a project name for the service, so this does nothing.
void StartPlayTimeCompliance();

}  // namespace tallivar
