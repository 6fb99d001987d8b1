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
class UIInputReceiver;

// Decides by the open screens who has the controls, and whether the game stands still. It stands in "MainScene".
//
// While any IUIInputControl needs the receiver, keys and pad serve menus and the touch controls are off. While any needs the pause, three
// things are held: the run, the routines of CoroutineManager, and whatever moves on the tags Motor and GameObj.
// It also steps tabs, and leads the paper hand to the focus.
class UIInputControlManager : public SceneSingleton<UIInputControlManager> {
public:
    // After all receivers.
    static constexpr int order = 30;

    static void Describe(Fields<UIInputControlManager>& f);

    // It hears of views, windows and overlays by itself. Boxes of choices, which are no screens, call these
    void OpenUI(IUIInputControl& control);
    void CloseUI(IUIInputControl& control);

    // For a screen that must ignore its input for a while, as when it waits for a new key. The next screen that comes or goes decides anew.
    void SwitchUIReceiver(bool isOn);
    UIInputReceiver* GetActiveUIReceiver();

    // Whether any screen that is still open needs them
    bool CheckCurrentUIReceiver();
    bool CheckCurrentUIGamePause();

    // For changes of scene that leave screens behind without closing them. Both forget all but the current view and the top window; the
    // second also lets go of the run first
    void RefreshCurrentUIStateFromActiveScreens();
    void ForceClearTrackedUIState();

    // Off: no tabs, and the hand stays as it is.
    bool needShow = true;
    // The hand, which must take no hits, and how fast it follows.
    Ref<Graphic> image_Arrow;
    float speed = 10;
    // The shared receiver, or else a gameplay receiver from which one is made.
    Ref<UIInputReceiver> standaloneUIReceiver;
    Ref<InputReceiver> uiReceiver;

    void OnStarted() override;
    void OnFrame() override;

private:
    using Controls = std::vector<Ref<IUIInputControl>>;

    void Watch(BaseViewManager* screens);
    void OnScreenOpened(KeshScreen& screen);
    void OnScreenClosed(KeshScreen& screen);
    void Track(KeshScreen* screen);
    void ApplyReceiver() { SwitchUIReceiver(CheckCurrentUIReceiver()); }
    void ApplyPause();

    bool MenusHaveControls();
    void StepTabs();
    void LeadHand();

    Controls needReceiveList_, needPauseList_;
    std::array<double, 4> nextTabAllowed_{};
};

}  // namespace tallivar
