#pragma once

#include <vector>

#include "game/ui/hub/options/pages/KeyCapture.h"
#include "game/ui/hub/options/pages/OptionPage.h"

namespace tallivar {

class ComInputSetting;
class KeshView;
class UIListSelectableProvider;

// The actions of the hero with their keys, for one device at a time. The player picks a row and presses the new key, which counts at once.
class KeyBindingPage final : public OptionPage {
public:
    explicit KeyBindingPage(KeshOptionParam& parts);

    // It has come into view, with the device that the player has in his hands.
    void OnOpened();
    void Update(float deltaTime);
    // Also for a new language.
    void RefreshInputSettingList();
    void RefreshFocusScope() override;
    void ScrollTo(const Selectable* control);

    // Empty and null while another page is shown.
    std::vector<Selectable*> DeviceTabs() const;
    Selectable* CurrentDeviceTab() const;
    // Clicks on through them.
    bool TryStepDevice(int step);

    bool IsListening() const { return capture_.IsListening(); }
    void CancelListening(bool showTip = false) { capture_.Cancel(showTip); }

    // The help lies above the window, but is no window itself: keys and pad still come here meanwhile
    bool ShowsHelp() const;
    bool TryCloseHelp();

private:
    // The device that is shown
    void SwitchInputType(InputBindingDeviceType device);
    void SetCurrentInputType(InputBindingDeviceType device);

    // The rows
    void BindRow(ComInputSetting& row, InputActionId action);
    void OnRowClicked(InputActionId action);
    void ShowAndFocusRow(InputActionId action);
    void ShowListeningPrompt();
    ComInputSetting* RowOf(InputActionId action) const;

    // The footer
    void LinkFooter();
    void OpenInputHelpPage();
    void ResetCurrentDeviceBindings();

    InputBindingDeviceType currentInputDeviceType_ = InputBindingDeviceType::Keyboard;
    std::vector<Ref<ComInputSetting>> rows_;
    Ref<UIListSelectableProvider> listProvider_;
    Ref<KeshView> help_;

    KeyCapture capture_;
    float listeningTimer_ = 0;  // in dots of the prompt
};

}  // namespace tallivar
