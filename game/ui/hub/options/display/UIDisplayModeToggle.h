#pragma once

#include "engine/core/Platform.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Toggle;

// Two toggles that choose between full screen and window. Enabling it only shows the choice; the screen changes when the player chooses.
class UIDisplayModeToggle final : public Component {
public:
    static void Describe(Fields<UIDisplayModeToggle>& f);

    // Without them, "Toggle_FullScreen" and "Toggle_Window" below it, and the "Image_ISon" of each
    Ref<Toggle> fullScreenToggle, windowToggle;
    Ref<SceneObject> fullScreenMark, windowMark;

    WindowMode fullScreenMode = WindowMode::FullScreenWindow;

    // What it shows when it is enabled. A remembered choice is the preference of the local settings
    bool rememberSelection = true;
    bool defaultToFullScreenOnEnable = true;
    bool syncWithCurrentScreenModeOnEnable = true;

    // As if the player had chosen: shown, saved and applied.
    void SetDisplayMode(bool fullScreen);
    // Only shows how the screen is now.
    void SyncFromCurrentScreenMode();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool BeginsOnFullScreen() const;
    void Show(bool fullScreen) const;
};

}  // namespace tallivar
