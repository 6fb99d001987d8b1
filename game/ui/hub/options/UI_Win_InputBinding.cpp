/*
 * Shows the key bindings of one device as a list of rows and lets the player replace them. The
 * current device and the action that waits for a key decide what the rows show, so they are
 * rebuilt whenever one of these changes. A click on a row starts the capture, and its end comes
 * back through onEnded. Switching the device, opening the help and closing the window all cancel a
 * capture first.
 */
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/SceneObjects.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/InputActionId.h"
#include "game/input/bindings/InputActionDefinition.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/overlays/ControlHelp.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/ui/hub/options/pages/ComInputSetting.h"
#include "game/ui/hub/options/pages/KeyCapture.h"

namespace tallivar {

class KeshInputBindingParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshInputBindingParam>& f) {
        f.Base<KeshWindowParam>();
        f("pageInfo", &KeshInputBindingParam::pageInfo);
        f("fixedRules", &KeshInputBindingParam::fixedRules);
        f("rows", &KeshInputBindingParam::rows);
        f("keyboardTab", &KeshInputBindingParam::keyboardTab);
        f("gamepadTab", &KeshInputBindingParam::gamepadTab);
        f("helpButton", &KeshInputBindingParam::helpButton);
        f("resetButton", &KeshInputBindingParam::resetButton);
        f("backButton", &KeshInputBindingParam::backButton);
    }

    Ref<Label> pageInfo, fixedRules;
    Ref<UIListComponent> rows;
    Ref<Button> keyboardTab, gamepadTab, helpButton, resetButton, backButton;
};
REGISTER(KeshInputBindingParam);

// The page for key bindings as a separate window, which doesn't accept mouse buttons. Nothing in the game opens it.
class UI_Win_InputBinding final : public HubWindow<KeshInputBindingParam> {
public:
    // The same instance is returned for every call, so the listeners added in OnInitialize outlive
    // a single opening.
    static std::shared_ptr<UI_Win_InputBinding> Instance() {
        return Visitor::Logic()->Singleton<UI_Win_InputBinding>("UI_Win_InputBinding");
    }

    int SortOrder() const override { return 110; }

    // The help is above this window, but isn't a window itself, so this class must handle keys and gamepad for it.
    bool TryHandleConfirm() override { return CloseHelp() || HubWindow::TryHandleConfirm(); }
    // The order matters: if the help was open, `||` stops there, and the same press doesn't also
    // close this window.
    bool TryHandleCancelAction() override { return CloseHelp() || HubWindow::TryHandleCancelAction(); }

private:
    using Device = InputBindingDeviceType;

    void OnInitialize() override {
        // The capture needs the window's asset, so it is created here and not with the object. The
        // other methods use it without a check and must not run before this.
        capture_.emplace(0, *Asset());
        capture_->takesMouseButtons = false;
        // The row that waited for a key shows a prompt. This replaces it with the binding when the
        // capture ends.
        capture_->onEnded.Add(this, &UI_Win_InputBinding::RefreshRows);
        InputPromptService::OnPromptDeviceTypeChanged().Add(this, [this] {
            // A closed window has nothing to switch. During a capture the page must stay, because
            // SwitchDevicePage cancels the capture, and a press on the other device would end it.
            if (IsOpen() && !capture_->IsListening()) FollowPromptDevice();
        });

        Bind(Parts().keyboardTab, [this] { SwitchDevicePage(Device::Keyboard); });
        Bind(Parts().gamepadTab, [this] { SwitchDevicePage(Device::Gamepad); });
        Bind(Parts().helpButton, [this] { OpenHelpPage(); });
        Bind(Parts().resetButton, [this] { ResetCurrentDeviceBindings(); });
        Bind(Parts().backButton, [this] { CloseSelf(); });
    }

    void OnShowing(const UIParam&) override { FollowPromptDevice(); }

    void OnClosing() override {
        capture_->Cancel();
        // The result is ignored, because it doesn't matter here whether the help was open.
        CloseHelp();
        HubWindow::OnClosing();
    }

    void FollowPromptDevice() { SwitchDevicePage(InputPromptService::UsesGamepad() ? Device::Gamepad : Device::Keyboard); }

    void SwitchDevicePage(Device device) {
        // Cancelled before `device_` changes, so that a capture begun for the old device never
        // continues on the page of the new one.
        capture_->Cancel();
        device_ = device;
        Parts().keyboardTab->SetLook(device == Device::Keyboard ? "brass" : "slate");
        Parts().gamepadTab->SetLook(device == Device::Gamepad ? "brass" : "slate");
        SetText(Parts().pageInfo, ToLocalizeStr(device == Device::Gamepad ? "124_69" : "124_68"));
        SetText(Parts().fixedRules, ToLocalizeStr(device == Device::Gamepad ? "124_71" : "124_70"));
        RefreshRows();
    }

    void RefreshRows() {
        const std::span<const InputActionId> actions = RebindableActionsOf(device_);
        // The callback refers to the local `actions`, so it may only be used during this call.
        Parts().rows->Rebuild(static_cast<int>(actions.size()), [&](int index, SceneObject& item) {
            const InputActionId action = actions[index];
            // At most the row of the captured action counts as listening. It shows the prompt in
            // place of its binding.
            const bool isListening = action == capture_->ListeningAction();
            ComInputSetting& row = item.Need<ComInputSetting>();
            // `action` is copied into the handler, because the click comes long after this local
            // variable is gone.
            Bind(row.EnsureButton(), [this, action] { OnRowClicked(action); });
            row.SetDisplay(action, InputActionPresentation::GetDisplayName(action),
                           isListening ? ToLocalizeStr("9000_219") : GetBindingMarkup(0, action, device_));
            row.SetState(InputBindingManager::IsRebindable(action, device_), isListening);
        });
    }

    void OnRowClicked(InputActionId action) {
        // A second click on the waiting row gives up the capture. The rows aren't rebuilt here,
        // since onEnded does that.
        if (action == capture_->ListeningAction()) return capture_->Cancel(true);
        capture_->Begin(action, device_);
        // onEnded reports the end of a capture and not its start, so the prompt has to be shown
        // from here.
        RefreshRows();
    }

    void ResetCurrentDeviceBindings() {
        InputBindingManager::ResetDeviceBindingsToDefault(0, device_);
        // Switching to the same device looks redundant, but it cancels a capture and rebuilds the
        // rows. It must follow the reset, or the rows would still show the old bindings.
        SwitchDevicePage(device_);
        UI_Win_MessageTip::ShowTip(ToLocalizeStr(device_ == Device::Gamepad ? "9000_229" : "9000_228"));
    }

    void OpenHelpPage() {
        capture_->Cancel();
        TopUILayer::instance()->manager->OpenTop(UI_Top_Control::Instance());
    }

    // Returns whether there was a help to close. The key handlers use this to decide whether the
    // press has been used up.
    static bool CloseHelp() {
        TopUIManager& overlays = *TopUILayer::instance()->manager;
        if (!overlays.IsOpened(UI_Top_Control::Instance().get())) return false;
        overlays.Close(UI_Top_Control::Instance().get());
        return true;
    }

    FocusPage Page() const override {
        const std::vector<Selectable*> rows = ButtonsOf(*Parts().rows);
        FocusPage page;
        page.entry = rows.front();
        // The exits connect the two groups: down from this row leads to the first binding, and up
        // from the bindings leads back to the keyboard tab.
        page.AddRow(std::array<Selectable*, 4>{Parts().keyboardTab.Get(), Parts().gamepadTab.Get(), Parts().helpButton.Get(),
                                               Parts().resetButton.Get()},
                    {.down = page.entry});
        page.AddColumn(rows, {.up = Parts().keyboardTab.Get()});
        return page;
    }

    std::optional<KeyCapture> capture_;
    Device device_ = Device::Keyboard;
};
REGISTER_SCREEN(UI_Win_InputBinding);

}  // namespace tallivar
