#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/Framework/events/EventDispatcher.h"
#include "game/config/enums/LanguageId.h"
#include "game/state/settings/LocalSettings.h"

namespace tallivar {

class Json;

// The player's preferences, each with functions of its own, as `Visitor::UserData()`. Defaults and ranges are those of `LocalSettings`.
class UserData : public EventDispatcher {
public:
    // The key under which a copy of the save is kept in the default store of `Visitor::SaveData()`, and the event that is posted when that
    // copy is set.
    static constexpr EventKey<> SaveGameManagerKey{"SaveGameManagerKey"};
    static constexpr std::string_view CloudTableName = "GameSave";

    // Sound volumes, from 0 to 1
    float GetBGMValue() const { return LocalSettings::GetFloat(SettingKey::musicVolume); }
    void SetBGMValue(float value) { LocalSettings::SetFloat(SettingKey::musicVolume, value); }
    float GetSEValue() const { return LocalSettings::GetFloat(SettingKey::soundVolume); }
    void SetSEValue(float value) { LocalSettings::SetFloat(SettingKey::soundVolume, value); }

    // Settings for fights. The type says when health bars are shown: after a hit (0), always (1) or never (2)
    int GetHPShowType() const { return LocalSettings::GetInt(SettingKey::hpShowType); }
    void SetHPShowType(int value) { LocalSettings::SetInt(SettingKey::hpShowType, value); }
    bool GetCameraImpulse() const { return LocalSettings::GetBool(SettingKey::cameraImpulse); }
    void SetCameraImpulse(bool value) { LocalSettings::SetBool(SettingKey::cameraImpulse, value); }
    bool GetUseMouseMove() const { return LocalSettings::GetBool(SettingKey::useMouseMove); }
    void SetUseMouseMove(bool value);

    // The banner in the shop for gems that tells how many were bought: whether it is still to be shown, and the number
    bool GetIsShowingChargeAnim() const { return LocalSettings::GetBool(SettingKey::isShowingChargeAnim); }
    void SetIsShowingChargeAnim(bool value) { LocalSettings::SetBool(SettingKey::isShowingChargeAnim, value); }
    int GetShowingChargeCount() const { return LocalSettings::GetInt(SettingKey::showingChargeCount); }
    void SetShowingChargeCount(int value) { LocalSettings::SetInt(SettingKey::showingChargeCount, value); }

    // Listeners for changes: (object, &Class::Operation) or (owner, lambda)
    void AddHPShowTypeEvent(auto... listener) { LocalSettings::AddListener(SettingKey::hpShowType, listener...); }
    void AddBGMValueEvent(auto... listener) { LocalSettings::AddListener(SettingKey::musicVolume, listener...); }
    void AddSEValueEvent(auto... listener) { LocalSettings::AddListener(SettingKey::soundVolume, listener...); }
    void AddCameraImpulseEvent(auto... listener) { LocalSettings::AddListener(SettingKey::cameraImpulse, listener...); }
    void AddUseMouseMoveEvent(auto... listener) { LocalSettings::AddListener(SettingKey::useMouseMove, listener...); }
    void RemoveHPShowTypeEvent(auto... listener) { LocalSettings::RemoveListener(SettingKey::hpShowType, listener...); }
    void RemoveBGMValueEvent(auto... listener) { LocalSettings::RemoveListener(SettingKey::musicVolume, listener...); }
    void RemoveSEValueEvent(auto... listener) { LocalSettings::RemoveListener(SettingKey::soundVolume, listener...); }
    void RemoveCameraImpulseEvent(auto... listener) { LocalSettings::RemoveListener(SettingKey::cameraImpulse, listener...); }
    void RemoveUseMouseMoveEvent(auto... listener) { LocalSettings::RemoveListener(SettingKey::useMouseMove, listener...); }

    // The language that the player has chosen, or `None` before that. Setting it changes the game's language
    tallivar::LanguageId LanguageId() const;
    void SetLanguageId(tallivar::LanguageId language);

    bool AutoLogin() const;
    void SetAutoLogin(bool autoLogin);

    // The copy of the save in the default store of `Visitor::SaveData()`
    std::string GetGameManagerSave() const;
    void SetGameManager(std::string blob);

    // Convert the copy of the save for storing it in a cloud, and back. If the cloud's object has no valid text, nothing changes
    std::vector<std::pair<std::string, std::string>> GetCloudUploadGameSaveData() const;
    void ApplyCloudGameSave(const Json& storedObject);
};

}  // namespace tallivar
