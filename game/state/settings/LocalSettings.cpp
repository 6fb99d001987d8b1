/*
 * Keeps a registry of typed settings, each with a default and perhaps a range, while their values
 * lie in the global store. Each getter and setter goes through Ensure, which runs Initialize once,
 * then finds the setting or registers it. Reads go from the store through the clamp to the caller,
 * and writes go through the clamp to the store and then post the setting's event. The registry
 * lasts only as long as the program, so ranges and defaults must be registered again in each run,
 * whereas stored values stay.
 */
#include "game/state/settings/LocalSettings.h"

#include <algorithm>
#include <limits>
#include <map>
#include <optional>
#include <variant>

#include "engine/core/The.h"
#include "game/Framework/boot/Visitor.h"
#include "game/state/settings/SaveDataManager.h"

namespace tallivar {
namespace {

BaseSaveData& GlobalStore() { return Visitor::SaveData()->Global(); }

template <class T>
struct LocalSetting {
    // The lower bound must not exceed the upper one, as std::clamp requires. With the range 0 to
    // 3, a value of 7 becomes 3 and -1 becomes 0.
    T Clamped(const T& value) const { return range ? std::clamp(value, range->first, range->second) : value; }
    T Get(std::string_view key) const { return Clamped(GlobalStore().Get(key, byDefault)); }
    void SetSilently(std::string_view key, const T& value) const { GlobalStore().Set(key, Clamped(value)); }
    void Set(std::string_view key, const T& value) const {
        // Stored before the event is posted, so listeners already read the new value. The event is
        // posted even if the value is the same as before.
        SetSilently(key, value);
        Visitor::EventCenter()->PostEvent(LocalSettingEvent::Of(key));
    }

    T byDefault;
    std::optional<std::pair<T, T>> range;
};

struct SettingRegistry {
    // std::less<> allows a search by string_view without building a string for it.
    std::map<std::string, std::variant<LocalSetting<bool>, LocalSetting<int>, LocalSetting<float>, LocalSetting<std::string>>, std::less<>>
        byKey;
    bool isInitialized = false;
};

template <class T>
void Register(std::string_view key, const LocalSetting<T>& setting) {
    The<SettingRegistry>().byKey.insert_or_assign(std::string(key), setting);
    // A value from an earlier run wins over the default. No event is posted for a default that is
    // stored here.
    if (!GlobalStore().HasKey(key)) setting.SetSilently(key, setting.byDefault);
}

// Registers a setting that older versions kept in the default store without a prefix, and takes over its value.
template <class T>
void CarryOverAndRegister(std::string_view key, const LocalSetting<T>& setting) {
    // Must come before Register, which would store the default under the key and so hide the old
    // value. Once the global key exists, the default store is no longer asked.
    if (!GlobalStore().HasKey(key)) GlobalStore().Set(key, Visitor::SaveData()->GetData(key, setting.byDefault));
    Register(key, setting);
}

// Returns the setting with this key, and registers `ifNew` if there is none. If the setting has another type, `ifNew` is returned and the
// registered setting doesn't change.
template <class T>
LocalSetting<T> Ensure(std::string_view key, const LocalSetting<T>& ifNew) {
    LocalSettings::Initialize();
    const auto& byKey = The<SettingRegistry>().byKey;
    const auto found = byKey.find(key);
    if (found == byKey.end()) {
        Register(key, ifNew);
        return ifNew;
    }
    // Null if the setting was registered with another type. The caller then works with `ifNew`,
    // and thus without the registered range.
    const auto* registered = std::get_if<LocalSetting<T>>(&found->second);
    return registered ? *registered : ifNew;
}

}  // namespace

void LocalSettings::Initialize() {
    // The flag is set before the work, so a call from inside the initialization returns at once
    // instead of starting it again.
    if (std::exchange(The<SettingRegistry>().isInitialized, true)) return;
    // Read before anything is registered, because Register stores values under the display keys,
    // and these would then pass for the player's choice.
    const DisplayModePreference displayMode = StoredDisplayMode();

    CarryOverAndRegister<bool>(SettingKey::cameraImpulse, {true});
    CarryOverAndRegister<float>(SettingKey::musicVolume, {1, {{0, 1}}});
    CarryOverAndRegister<float>(SettingKey::soundVolume, {1, {{0, 1}}});
    CarryOverAndRegister<int>(SettingKey::hpShowType, {0, {{0, 3}}});
    Register<bool>(SettingKey::useMouseMove, {false});
    Register<bool>(SettingKey::displayFullScreen, {true});
    // The default is the mode just found, so ResetToDefault goes back to that one and not always
    // to full screen.
    Register<int>(SettingKey::displayMode, {static_cast<int>(displayMode), {{0, 2}}});
    CarryOverAndRegister<bool>(SettingKey::isShowingChargeAnim, {false});
    CarryOverAndRegister<int>(SettingKey::showingChargeCount, {0, {{0, std::numeric_limits<int>::max()}}});

    // Makes the flag agree with the mode, since Register keeps a flag that is already stored. For
    // Windowed it becomes false.
    GlobalStore().SetBool(SettingKey::displayFullScreen, IsFullScreenLike(displayMode));
}

// In all getters, `otherwise` counts only for a new key. A registered setting falls back on its
// own default.
bool LocalSettings::GetBool(std::string_view key, bool otherwise) { return Ensure<bool>(key, {otherwise}).Get(key); }
int LocalSettings::GetInt(std::string_view key, int otherwise) { return Ensure<int>(key, {otherwise}).Get(key); }
float LocalSettings::GetFloat(std::string_view key, float otherwise) { return Ensure<float>(key, {otherwise}).Get(key); }
std::string LocalSettings::GetString(std::string_view key, std::string_view otherwise) {
    return Ensure<std::string>(key, {std::string(otherwise)}).Get(key);
}

// In all setters, the first value given to an unknown key also becomes its default, to which
// ResetToDefault returns.
void LocalSettings::SetBool(std::string_view key, bool value) { Ensure<bool>(key, {value}).Set(key, value); }
void LocalSettings::SetInt(std::string_view key, int value) { Ensure<int>(key, {value}).Set(key, value); }
void LocalSettings::SetFloat(std::string_view key, float value) { Ensure<float>(key, {value}).Set(key, value); }
void LocalSettings::SetString(std::string_view key, std::string_view value) {
    const std::string text(value);
    Ensure<std::string>(key, {text}).Set(key, text);
}

// Must run before the first get or set of the key, which would register it without a range.
void LocalSettings::EnsureInt(std::string_view key, int byDefault, int min, int max) { Ensure<int>(key, {byDefault, {{min, max}}}); }
void LocalSettings::EnsureFloat(std::string_view key, float byDefault, float min, float max) {
    Ensure<float>(key, {byDefault, {{min, max}}});
}

void LocalSettings::ResetToDefault(std::string_view key) {
    // Makes sure that the key is registered, so the result of the search below can be used without
    // a check. A setting of another type is left as it is.
    Ensure<bool>(key, {false});
    std::visit([key](const auto& setting) { setting.Set(key, setting.byDefault); }, The<SettingRegistry>().byKey.find(key)->second);
}

void LocalSettings::SaveNow() { GlobalStore().SaveDataNow(); }

}  // namespace tallivar
