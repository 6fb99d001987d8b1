#pragma once

#include "engine/core/Platform.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Toggle;

// Two toggles for full screen and windowed mode. Enabling this component only updates the toggles. The screen changes when the player uses
// them.
class UIDisplayModeToggle final : public Component {
public:
    static void Describe(Fields<UIDisplayModeToggle>& f);

    // The toggles and their marks. By default "Toggle_FullScreen" and "Toggle_Window" below this object, and the "Image_ISon" below each
    Ref<Toggle> fullScreenToggle, windowToggle;
    Ref<SceneObject> fullScreenMark, windowMark;

    WindowMode fullScreenMode = WindowMode::FullScreenWindow;

    // Which toggle is on when this component is enabled. With `rememberSelection` it is that of the saved preference, if there is one.
    // Otherwise the other two fields choose full screen or the screen's current mode
    bool rememberSelection = true;
    bool defaultToFullScreenOnEnable = true;
    bool syncWithCurrentScreenModeOnEnable = true;

    // Does the same as a click by the player: updates the toggles, saves the mode and applies it.
    void SetDisplayMode(bool fullScreen);
    // Only updates the toggles to the current mode.
    void SyncFromCurrentScreenMode();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool BeginsOnFullScreen() const;
    void Show(bool fullScreen) const;
};

}  // namespace tallivar
