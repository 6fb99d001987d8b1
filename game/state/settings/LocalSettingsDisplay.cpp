// The functions of the local settings for the display mode.
#include "engine/core/Screen.h"
#include "engine/core/files/Preferences.h"
#include "game/Framework/boot/Visitor.h"
#include "game/state/settings/LocalSettings.h"
#include "game/state/settings/SaveDataManager.h"

namespace tallivar {
namespace {

using Mode = DisplayModePreference;

Mode ModeOfFlag(bool useFullScreen) { return useFullScreen ? Mode::FullScreen : Mode::Windowed; }

// StoredDisplayMode asks these preferences first, so they must change together with the settings.
// Otherwise the old mode would win at the next read.
void WriteOutsideTheStores(Mode mode) {
    Preferences& preferences = The<Preferences>();
    preferences.Set(LocalSettings::DisplayModePrefsKey, static_cast<int>(mode));
    preferences.Set(LocalSettings::DisplayFullScreenPrefsKey, LocalSettings::IsFullScreenLike(mode) ? 1 : 0);
}

}  // namespace

// Asks for the mode before the flag, because the flag can't tell the two full-screen modes apart:
// mode 2 with flag 1 is BorderlessWindowed, but the flag alone would give FullScreen. Within each
// kind, the preferences go before the global store. It must not call Initialize, which itself
// calls this function.
Mode LocalSettings::StoredDisplayMode() {
    const Preferences& preferences = The<Preferences>();
    const BaseSaveData& global = Visitor::SaveData()->Global();
    if (preferences.Has(DisplayModePrefsKey)) return NormalizeDisplayMode(preferences.Int(DisplayModePrefsKey));
    if (global.HasKey(SettingKey::displayMode)) return NormalizeDisplayMode(global.GetInt(SettingKey::displayMode));
    if (preferences.Has(DisplayFullScreenPrefsKey)) return ModeOfFlag(preferences.Int(DisplayFullScreenPrefsKey, 1) != 0);
    if (global.HasKey(SettingKey::displayFullScreen)) return ModeOfFlag(global.GetBool(SettingKey::displayFullScreen, true));
    return DefaultDisplayModePreference;
}

// Reading also brings all the copies into line with the mode found. If the preferences say 1
// (Windowed) but the settings still have 0 and true, the settings become 1 and false, and their
// listeners are called.
Mode LocalSettings::GetDisplayModePreference() {
    Initialize();
    const Mode mode = StoredDisplayMode();

    // Sets only values that differ. Otherwise a listener that calls this function would cause an endless loop.
    WriteOutsideTheStores(mode);
    if (GetEnum(SettingKey::displayMode, mode) != mode) SetEnum(SettingKey::displayMode, mode);
    if (GetBool(SettingKey::displayFullScreen) != IsFullScreenLike(mode)) SetBool(SettingKey::displayFullScreen, IsFullScreenLike(mode));
    return mode;
}

void LocalSettings::SetDisplayModePreference(Mode mode) {
    Initialize();
    // Comes before the setting's own clamp, which would give another result: 7 becomes FullScreen
    // here, but would be limited to 2, which is BorderlessWindowed.
    mode = NormalizeDisplayMode(static_cast<int>(mode));
    // Written before the settings, because their listeners may call GetDisplayModePreference. With
    // the old mode still in the preferences, that call would set the settings back.
    WriteOutsideTheStores(mode);
    SetEnum(SettingKey::displayMode, mode);
    SetBool(SettingKey::displayFullScreen, IsFullScreenLike(mode));
    SaveNow();
}

void LocalSettings::SetDisplayFullScreenPreference(bool useFullScreen) { SetDisplayModePreference(ModeOfFlag(useFullScreen)); }

// Doesn't call Initialize, which stores a mode itself. After that, the result no longer shows
// whether an earlier run had stored one.
bool LocalSettings::HasStoredDisplayModePreference() {
    return The<Preferences>().Has(DisplayModePrefsKey) || Visitor::SaveData()->Global().HasKey(SettingKey::displayMode);
}

bool LocalSettings::HasLegacyDisplayFullScreenPreference() {
    return The<Preferences>().Has(DisplayFullScreenPrefsKey) || Visitor::SaveData()->Global().HasKey(SettingKey::displayFullScreen);
}

Mode LocalSettings::NormalizeDisplayMode(int mode) {
    // Any number may be cast, as the enum's underlying type is int. Only 1 and 2 are kept, so 0,
    // -1 and 5 all give FullScreen.
    const auto named = static_cast<Mode>(mode);
    return named == Mode::Windowed || named == Mode::BorderlessWindowed ? named : Mode::FullScreen;
}

WindowMode LocalSettings::ToFullScreenMode(Mode mode) {
    if (mode == Mode::Windowed) return WindowMode::Windowed;
    return mode == Mode::BorderlessWindowed ? WindowMode::FullScreenWindow : WindowMode::ExclusiveFullScreen;
}

Mode LocalSettings::FromFullScreenMode(WindowMode mode) {
    if (mode == WindowMode::Windowed) return Mode::Windowed;
    // All window modes other than these two count as FullScreen.
    return mode == WindowMode::FullScreenWindow ? Mode::BorderlessWindowed : Mode::FullScreen;
}

void LocalSettings::ApplyDisplayMode(Mode mode) { ApplyDisplayMode(mode, The<Screen>().Size().x, The<Screen>().Size().y); }

void LocalSettings::ApplyDisplayMode(Mode mode, int width, int height) {
    const Vec2Int display = The<Screen>().DisplaySize();
    // Width and height are replaced separately: 0 and 720 on a display of 1920 by 1080 give 1920
    // by 720.
    The<Screen>().SetResolution({width < 1 ? display.x : width, height < 1 ? display.y : height}, ToFullScreenMode(mode));
}

void LocalSettings::ApplyDisplayMode(bool useFullScreen, WindowMode windowMode) {
    // `windowMode` matters only if the flag is set. If it is Windowed itself, the window is not
    // full screen despite the flag.
    ApplyDisplayMode(useFullScreen ? FromFullScreenMode(windowMode) : Mode::Windowed);
}

void LocalSettings::ApplyStartupDisplayMode() {
    // Runs even if the window's size is prescribed, so the stored copies of the mode are brought
    // into line at each start.
    const Mode mode = GetDisplayModePreference();
    // The window usually opens in this mode and resolution. Setting them again would make it jump.
    if (!The<Screen>().SizeIsPrescribed() && The<Screen>().Mode() != ToFullScreenMode(mode)) ApplyDisplayMode(mode);
}

}  // namespace tallivar
