#include "game/ui/hub/options/pages/SystemSettingsPage.h"

#include <algorithm>

#include "engine/core/Screen.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/LanguageTables.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/settings/SaveDataManager.h"
#include "game/state/settings/UserData.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/ui/hub/options/KeshOptionParam.h"
#include "game/ui/hub/options/display/DisplayResolution.h"

namespace tallivar {
namespace {

constexpr std::string_view FullScreenOptionKey = "9000_162", WindowedOptionKey = "9000_163", BorderlessWindowedOptionKey = "9000_259";
constexpr std::string_view UseMouseMoveAltTipKey = "11_23";

UserData& Stored() { return *Visitor::UserData(); }

std::string OptionText(std::string_view key) { return std::string(FindLocalizedText(key).value_or("")); }

}  // namespace

SystemSettingsPage::SystemSettingsPage(KeshOptionParam& parts) : OptionPage(parts, *parts.systemPage) {
    parts.slider_BGMValue->changed.Add(this, &SystemSettingsPage::OnMusicVolume);
    parts.slider_SEValue->changed.Add(this, &SystemSettingsPage::OnSoundVolume);
    parts.dropdown_HPShow->changed.Add(this, &SystemSettingsPage::OnHPShowType);
    parts.toggle_CameraImpulse->changed.Add(this, &SystemSettingsPage::OnCameraImpulse);
    if (parts.toggle_UseMouseMove) parts.toggle_UseMouseMove->changed.Add(this, &SystemSettingsPage::OnUseMouseMove);
    if (parts.dropdown_Language) parts.dropdown_Language->changed.Add(this, &SystemSettingsPage::OnLanguage);
    if (parts.dropdown_WindowType) parts.dropdown_WindowType->changed.Add(this, &SystemSettingsPage::OnWindowType);
    LinkColumns();
}

// ---- Focus

void SystemSettingsPage::LinkColumns() {
    const KeshOptionParam& parts = Parts();
    const Ref<Selectable> music = parts.slider_BGMValue, sound = parts.slider_SEValue, health = parts.dropdown_HPShow,
                          shake = parts.toggle_CameraImpulse;
    const Ref<Selectable> resolution = parts.dropdown_View, language = parts.dropdown_Language, window = parts.dropdown_WindowType,
                          mouse = parts.toggle_UseMouseMove;
    const auto link = [](const Ref<Selectable>& control, const Neighbours& neighbours) {
        if (control) control->neighbours = neighbours;
    };

    link(music, {.down = sound, .right = resolution});
    link(sound, {.up = music, .down = health, .right = language});
    link(health, {.up = sound, .down = shake, .right = window});
    link(shake, {.up = health, .right = mouse ? mouse : window});

    link(resolution, {.down = language, .left = music});
    link(language, {.up = resolution, .down = window, .left = sound});
    link(window, {.up = language, .down = mouse ? mouse : shake, .left = health});
    link(mouse, {.up = window, .left = shake});
}

void SystemSettingsPage::RefreshFocusScope() {
    const KeshOptionParam& parts = Parts();
    SetFocusScope({parts.slider_BGMValue, parts.slider_SEValue, parts.dropdown_HPShow, parts.dropdown_View, parts.dropdown_Language,
                   parts.dropdown_WindowType, parts.toggle_CameraImpulse, parts.toggle_UseMouseMove});
}

// ---- Showing stored values

void SystemSettingsPage::ShowStoredValues() {
    const KeshOptionParam& parts = Parts();
    parts.slider_BGMValue->SetQuietly(Stored().GetBGMValue());
    parts.slider_SEValue->SetQuietly(Stored().GetSEValue());
    parts.toggle_CameraImpulse->SetQuietly(Stored().GetCameraImpulse());
    ShowHPShowType();
    if (parts.toggle_UseMouseMove) parts.toggle_UseMouseMove->SetQuietly(Stored().GetUseMouseMove());
    if (parts.dropdown_Language) ShowLanguage();
    if (parts.dropdown_WindowType) ShowWindowType();
}

void SystemSettingsPage::ShowHPShowType() {
    std::vector<std::string> options;
    for (const HPShowData& data : Parts().hpShowDatas) options.push_back(OptionText(data.nameKey));
    Parts().dropdown_HPShow->SetOptions(std::move(options));
    Parts().dropdown_HPShow->SetQuietly(Stored().GetHPShowType());
}

// Each language is listed by its own name, so that players can find theirs again.
void SystemSettingsPage::ShowLanguage() {
    std::vector<std::string> options;
    languageDropdownValues_.clear();
    for (const LanguageVO* row : LanguageCfg::Instance().ConfigList()) {
        languageDropdownValues_.push_back(row->languageId);
        options.emplace_back(row->displayName.empty() ? row->id : row->displayName);
    }
    const LanguageId chosen = Stored().LanguageId();
    const auto current =
        std::ranges::find(languageDropdownValues_, chosen == LanguageId::None ? Visitor::Localization()->CurrentLanguage() : chosen);
    Parts().dropdown_Language->SetOptions(std::move(options));
    Parts().dropdown_Language->SetQuietly(current == languageDropdownValues_.end() ? 0 : current - languageDropdownValues_.begin());
}

// The options are in the order of DisplayModePreference.
void SystemSettingsPage::ShowWindowType() {
    Dropdown& dropdown = *Parts().dropdown_WindowType;
    dropdown.SetOptions({OptionText(FullScreenOptionKey), OptionText(WindowedOptionKey), OptionText(BorderlessWindowedOptionKey)});
    dropdown.SetQuietly(static_cast<int>(LocalSettings::FromFullScreenMode(The<Screen>().Mode())));
}

// ---- Storing changes

void SystemSettingsPage::OnMusicVolume(float volume) {
    if (volume == Stored().GetBGMValue()) return;
    Stored().SetBGMValue(volume);
    PlaySound("UISlider");
}

void SystemSettingsPage::OnSoundVolume(float volume) {
    if (volume == Stored().GetSEValue()) return;
    Stored().SetSEValue(volume);
    PlaySound("UISlider");
}

void SystemSettingsPage::OnHPShowType(int index) {
    if (index != Stored().GetHPShowType()) Stored().SetHPShowType(index);
}

void SystemSettingsPage::OnCameraImpulse(bool on) {
    if (on != Stored().GetCameraImpulse()) Stored().SetCameraImpulse(on);
}

void SystemSettingsPage::OnUseMouseMove(bool on) {
    if (on == Stored().GetUseMouseMove()) return;
    Stored().SetUseMouseMove(on);
    if (on) UI_Win_MessageTip::ShowTip(ToLocalizeStr(UseMouseMoveAltTipKey));
}

void SystemSettingsPage::OnLanguage(int index) {
    const LanguageId language = languageDropdownValues_.at(index);
    if (language == Stored().LanguageId()) return;
    Stored().SetLanguageId(language);
    Visitor::SaveData()->Global().SaveDataNow();
}

void SystemSettingsPage::OnWindowType(int index) {
    LocalSettings::SetDisplayModePreference(LocalSettings::NormalizeDisplayMode(index));
    // The size of a window is no good resolution for a full screen.
    ApplySavedOrBestResolution();
}

}  // namespace tallivar
