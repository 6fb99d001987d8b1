#pragma once

#include <vector>

#include "game/ui/hub/options/pages/KeyCapture.h"
#include "game/ui/hub/options/pages/OptionPage.h"

namespace tallivar {

class ComInputSetting;
class KeshView;
class UIListSelectableProvider;

// Lists the hero's actions with their keys, for one device at a time. The player chooses a row and presses the new key, which is used at
// once.
class KeyBindingPage final : public OptionPage {
public:
    explicit KeyBindingPage(KeshOptionParam& parts);

    // Called when the page becomes visible. Shows the device that the player currently uses.
    void OnOpened();
    void Update(float deltaTime);
    // Updates the list of actions and their keys. Must also be called when the language changes.
    void RefreshInputSettingList();
    void RefreshFocusScope() override;
    void ScrollTo(const Selectable* control);

    // The tabs for choosing a device. Empty or null if this page isn't visible.
    std::vector<Selectable*> DeviceTabs() const;
    Selectable* CurrentDeviceTab() const;
    // Clicks the next device tab, or with a negative step the previous one, and continues at the other end. False if no tab can be used.
    bool TryStepDevice(int step);

    bool IsListening() const { return capture_.IsListening(); }
    void CancelListening(bool showTip = false) { capture_.Cancel(showTip); }

    // Whether the help for the controls is open. It is above the window, but isn't a window itself, so keys and gamepad still reach this
    // page
    bool ShowsHelp() const;
    bool TryCloseHelp();

private:
    // The device whose keys are displayed
    void SwitchInputType(InputBindingDeviceType device);
    void SetCurrentInputType(InputBindingDeviceType device);

    // Rows, one for each action
    void BindRow(ComInputSetting& row, InputActionId action);
    void ShowKey(ComInputSetting& row, InputActionId action) const;
    void ShowKeys();
    void OnRowClicked(InputActionId action);
    void ShowAndFocusRow(InputActionId action);
    void ShowListeningPrompt();
    ComInputSetting* RowOf(InputActionId action) const;

    // Footer, with the buttons for the help and for the default keys
    void LinkFooter();
    void OpenInputHelpPage();
    void ResetCurrentDeviceBindings();

    InputBindingDeviceType currentInputDeviceType_ = InputBindingDeviceType::Keyboard;
    std::vector<Ref<ComInputSetting>> rows_;
    Ref<UIListSelectableProvider> listProvider_;
    Ref<KeshView> help_;

    KeyCapture capture_;
    float listeningTimer_ = 0;  // how many dots the prompt has counted while waiting for a key
};

}  // namespace tallivar
