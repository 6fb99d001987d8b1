#pragma once

#include <array>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/Framework/screens/IUIInputControl.h"

namespace tallivar {

class BaseViewManager;
class Graphic;
class InputReceiver;
class KeshScreen;
class Selectable;
class UIInputReceiver;

// Decides from the open screens whether menus receive the input and whether the game is paused. It belongs to "MainScene".
//
// While any open IUIInputControl needs the input for menus, keys and gamepad control menus, and the touch controls are off. While any needs
// the pause, three things are paused: the run, the routines of CoroutineManager, and objects with the time tags Motor and GameObj. This
// class also changes tabs, and moves the picture of a hand that points at the focus. When a screen closes, the focus returns to where it
// was on the screen below.
class UIInputControlManager : public SceneSingleton<UIInputControlManager> {
public:
    // The order of updates: after all input receivers.
    static constexpr int order = 30;

    static void Describe(Fields<UIInputControlManager>& f);

    // Opened and closed views, windows and overlays are noticed automatically. Choice boxes, which aren't screens, call these functions
    void OpenUI(IUIInputControl& control);
    void CloseUI(IUIInputControl& control);

    // Switches the input for menus on or off. For a screen that must ignore input for a while, such as while it waits for a new key. When
    // the next screen opens or closes, the open screens decide again.
    void SwitchUIReceiver(bool isOn);
    UIInputReceiver* GetActiveUIReceiver();

    // Return whether any open screen needs the input for menus, and whether any pauses the game
    bool CheckCurrentUIReceiver();
    bool CheckCurrentUIGamePause();

    // Decide again whether menus receive the input and whether the game is paused, but only from the current view and the top window. For
    // scene changes that leave screens open. The second function also ends the run's pauses first
    void RefreshCurrentUIStateFromActiveScreens();
    void ForceClearTrackedUIState();

    // Whether this component changes tabs, and moves the hand that points at the focus.
    bool needShow = true;
    // The picture of a hand that points at the focus. In each frame it moves by a fraction of the way left, which is `speed` times the
    // frame's seconds. It must not block pointers.
    Ref<Graphic> image_Arrow;
    float speed = 10;
    // The receiver for menus. If it is missing, it is created from `uiReceiver`, a gameplay receiver
    Ref<UIInputReceiver> standaloneUIReceiver;
    Ref<InputReceiver> uiReceiver;

    void OnStarted() override;
    void OnFrame() override;

private:
    using Controls = std::vector<Ref<IUIInputControl>>;

    void Watch(BaseViewManager* screens);
    void OnScreenOpened(KeshScreen& screen);
    void OnScreenClosed(KeshScreen& screen);
    void TakeFocus(KeshScreen& screen);
    void GiveFocusBack(const KeshScreen& screen);
    void Track(KeshScreen* screen);
    void ApplyReceiver() { SwitchUIReceiver(CheckCurrentUIReceiver()); }
    void ApplyPause();

    bool MenusHaveControls();
    void StepTabs();
    void LeadHand();

    struct TakenFocus {
        Ref<const KeshScreen> screen;
        Ref<Selectable> before;  // the element below the screen that had the focus when the screen was opened
    };

    Controls needReceiveList_, needPauseList_;
    std::vector<TakenFocus> takenFocus_;
    std::array<double, 4> nextTabAllowed_{};
};

}  // namespace tallivar
