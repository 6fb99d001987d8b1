#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "engine/core/Platform.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"

namespace tallivar {

// The keys of the settings that every installation has. They are used in players' files, so their misspellings must stay.
namespace SettingKey {
inline constexpr std::string_view cameraImpulse = "SaveCameraImpulse";
inline constexpr std::string_view musicVolume = "MusicVolum";
inline constexpr std::string_view soundVolume = "SoundVolume";
inline constexpr std::string_view hpShowType = "SaveHPShowType";
inline constexpr std::string_view useMouseMove = "UseMouseMove";
inline constexpr std::string_view displayFullScreen = "DisplayFullScreen";
inline constexpr std::string_view displayMode = "DisplayMode";
inline constexpr std::string_view isShowingChargeAnim = "SaveIsShowingChargeAnim";
inline constexpr std::string_view showingChargeCount = "SaveShowingChargeCount";
}  // namespace SettingKey

enum class DisplayModePreference { FullScreen, Windowed, BorderlessWindowed };

struct LocalSettingEvent {
    // Returns the name of the event that is posted whenever the setting with this key is set. It has no arguments.
    static std::string Of(std::string_view key) { return "LocalSetting::" + std::string(key); }
};

// The player's settings on this installation: volumes, display, key bindings. The values are stored in `SaveDataManager::Global`. An
// unknown key is registered at its first use, with that call's value as its default. Numbers are limited to their range when they are
// written and when they are read. Each call searches the setting by its key, so code that runs in every frame should keep the value and add
// a listener.
class LocalSettings {
public:
    // Registers the settings that every installation has. All other functions here call it first.
    static void Initialize();

    // Get and set a value. If there is no setting with this key yet, it is created and stored with `otherwise` as its value and default
    static bool GetBool(std::string_view key, bool otherwise = false);
    static int GetInt(std::string_view key, int otherwise = 0);
    static float GetFloat(std::string_view key, float otherwise = 0);
    static std::string GetString(std::string_view key, std::string_view otherwise = {});
    template <class E>
    static E GetEnum(std::string_view key, E otherwise) {
        return static_cast<E>(GetInt(key, static_cast<int>(otherwise)));
    }
    static void SetBool(std::string_view key, bool value);
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);
    static void SetEnum(std::string_view key, auto value) { SetInt(key, static_cast<int>(value)); }
    // Sets a setting back to its default. An unknown key is registered as a flag that is off.
    static void ResetToDefault(std::string_view key);
    // Writes the settings to the disk now, instead of at the next automatic save.
    static void SaveNow();

    // Register a number with its default and its range. If the key is already registered, nothing changes
    static void EnsureInt(std::string_view key, int byDefault, int min, int max);
    static void EnsureFloat(std::string_view key, float byDefault, float min, float max);

    // Add and remove listeners that are called whenever the setting is set. They are given as for `EventCenter`, and take no arguments
    template <class... Listener>
    static void AddListener(std::string_view key, Listener&&... listener) {
        Visitor::EventCenter()->AddListener(EventKey<>(LocalSettingEvent::Of(key)), std::forward<Listener>(listener)...);
    }
    template <class... Listener>
    static void RemoveListener(std::string_view key, const Listener&... listener) {
        Visitor::EventCenter()->RemoveListener(EventKey<>(LocalSettingEvent::Of(key)), listener...);
    }

    // The display mode. It is also stored under two keys of its own, which count if the values differ. Setting it here doesn't change the
    // window yet
    static constexpr std::string_view DisplayModePrefsKey = "Game.DisplayMode", DisplayFullScreenPrefsKey = "Game.DisplayFullScreen";
    static constexpr DisplayModePreference DefaultDisplayModePreference = DisplayModePreference::FullScreen;
    static DisplayModePreference GetDisplayModePreference();
    static void SetDisplayModePreference(DisplayModePreference mode);
    static bool GetDisplayFullScreenPreference() { return IsFullScreenLike(GetDisplayModePreference()); }
    static void SetDisplayFullScreenPreference(bool useFullScreen);
    static bool HasStoredDisplayModePreference();
    static bool HasLegacyDisplayFullScreenPreference();
    static bool HasDisplayModePreference() { return HasStoredDisplayModePreference() || HasLegacyDisplayFullScreenPreference(); }

    // Convert between the player's display modes and those of the window. An invalid number counts as full screen
    static DisplayModePreference NormalizeDisplayMode(int mode);
    static bool IsFullScreenLike(DisplayModePreference mode) { return mode != DisplayModePreference::Windowed; }
    static WindowMode ToFullScreenMode(DisplayModePreference mode);
    static DisplayModePreference FromFullScreenMode(WindowMode mode);

    // Change the window to a mode, without storing it. Without width and height the resolution stays. For a value below 1, that of the
    // display is used
    static void ApplyDisplayMode(DisplayModePreference mode);
    static void ApplyDisplayMode(DisplayModePreference mode, int width, int height);
    static void ApplyDisplayMode(bool useFullScreen, WindowMode windowMode = WindowMode::ExclusiveFullScreen);
    static void ApplyDisplayModeFromPreference() { ApplyDisplayMode(GetDisplayModePreference()); }
    // Changes the window to the stored mode at the start of the program, unless the command line has set the window's size.
    static void ApplyStartupDisplayMode();

private:
    static DisplayModePreference StoredDisplayMode();
};

}  // namespace tallivar
