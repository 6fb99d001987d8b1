/*
 * Keeps two toggles and their marks in step with a choice between full screen and a window. Both
 * OnEnabled and a click end in Show, which sets the pair to opposite states. Only SetDisplayMode
 * goes further, to the saved preference and the screen. The listeners live from OnEnabled to
 * OnDisabled.
 */
#include "game/spare/ui/hub/options/display/UIDisplayModeToggle.h"

#include "engine/core/Screen.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Toggle.h"
#include "game/common/SceneObjects.h"
#include "game/state/settings/LocalSettings.h"

namespace tallivar {

ENUM_NAMES(WindowMode, ExclusiveFullScreen, FullScreenWindow, MaximisedWindow, Windowed);

namespace {

// A maximised window counts as full screen here, as does each mode except Windowed.
bool IsScreenFull() { return The<Screen>().Mode() != WindowMode::Windowed; }

void FindMissingParts(SceneObject& row, std::string_view name, Ref<Toggle>& toggle, Ref<SceneObject>& mark) {
    // The row itself may carry the name, otherwise it is searched for below. References that are
    // already set are kept.
    const SceneObject* const named = row.Name() == name ? &row : FindChild(row, name);
    if (!named) return;
    if (!toggle) toggle = named->Get<Toggle>();
    if (!mark) mark = FindChild(*named, "Image_ISon");
}

}  // namespace

void UIDisplayModeToggle::Describe(Fields<UIDisplayModeToggle>& f) {
    f("fullScreenToggle", &UIDisplayModeToggle::fullScreenToggle);
    f("windowToggle", &UIDisplayModeToggle::windowToggle);
    f("fullScreenMark", &UIDisplayModeToggle::fullScreenMark);
    f("windowMark", &UIDisplayModeToggle::windowMark);
    f("fullScreenMode", &UIDisplayModeToggle::fullScreenMode);
    f("rememberSelection", &UIDisplayModeToggle::rememberSelection);
    f("defaultToFullScreenOnEnable", &UIDisplayModeToggle::defaultToFullScreenOnEnable);
    f("syncWithCurrentScreenModeOnEnable", &UIDisplayModeToggle::syncWithCurrentScreenModeOnEnable);
}
REGISTER(UIDisplayModeToggle);

void UIDisplayModeToggle::OnCreated() {
    FindMissingParts(GetObject(), "Toggle_FullScreen", fullScreenToggle, fullScreenMark);
    FindMissingParts(GetObject(), "Toggle_Window", windowToggle, windowMark);
}

void UIDisplayModeToggle::OnEnabled() {
    for (const bool fullScreen : {true, false}) {
        const Ref<Toggle>& toggle = fullScreen ? fullScreenToggle : windowToggle;
        if (!toggle) continue;
        toggle->changed.Add(this, [this, fullScreen](bool on) {
            // Ignores the toggle that goes off, so that a switch from one to the other applies one
            // mode, not two.
            if (on) SetDisplayMode(fullScreen);
        });
    }
    Show(BeginsOnFullScreen());
}

void UIDisplayModeToggle::OnDisabled() {
    for (const Ref<Toggle>& toggle : {fullScreenToggle, windowToggle}) {
        // Without this, each further enabling would add another listener, and one click would
        // apply the mode several times.
        if (toggle) toggle->changed.RemoveAllOf(this);
    }
}

bool UIDisplayModeToggle::BeginsOnFullScreen() const {
    if (rememberSelection) {
        if (LocalSettings::HasDisplayModePreference()) return LocalSettings::IsFullScreenLike(LocalSettings::GetDisplayModePreference());
        // The order of the two fields differs from the one below. With both true and no saved
        // preference, a windowed screen gives false here, but without `rememberSelection` the
        // default comes first and gives true.
        return syncWithCurrentScreenModeOnEnable ? IsScreenFull() : defaultToFullScreenOnEnable;
    }
    if (defaultToFullScreenOnEnable) return true;
    if (syncWithCurrentScreenModeOnEnable) return IsScreenFull();
    // With neither field set, the toggles keep the state they have. If both are missing, the
    // result is windowed.
    return (fullScreenToggle && fullScreenToggle->IsOn()) || (windowToggle && !windowToggle->IsOn());
}

void UIDisplayModeToggle::SetDisplayMode(bool fullScreen) {
    Show(fullScreen);
    const DisplayModePreference mode = fullScreen ? LocalSettings::FromFullScreenMode(fullScreenMode) : DisplayModePreference::Windowed;
    // Asks first whether a preference exists, so that a first choice is saved even if it equals
    // what the getter returns without one. The mode is applied in either case.
    const bool isStored = LocalSettings::HasDisplayModePreference() && LocalSettings::GetDisplayModePreference() == mode;
    if (rememberSelection && !isStored) LocalSettings::SetDisplayModePreference(mode);
    LocalSettings::ApplyDisplayMode(mode);
}

void UIDisplayModeToggle::SyncFromCurrentScreenMode() { Show(IsScreenFull()); }

void UIDisplayModeToggle::Show(bool fullScreen) const {
    if (fullScreenToggle) fullScreenToggle->SetQuietly(fullScreen);
    if (windowToggle) windowToggle->SetQuietly(!fullScreen);
    if (fullScreenMark) fullScreenMark->SetActive(fullScreen);
    if (windowMark) windowMark->SetActive(!fullScreen);
}

}  // namespace tallivar
