#include "game/ui/hub/options/pages/KeyBindingPage.h"

#include <span>

#include "engine/ui/controls/Button.h"
#include "game/common/text/I18n.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/overlays/ControlHelp.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/ButtonRows.h"
#include "game/ui/focus/pages/ListProviders.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/ui/hub/options/KeshOptionParam.h"
#include "game/ui/hub/options/pages/ComInputSetting.h"

namespace tallivar {
namespace {

constexpr std::string_view ListeningPromptKey = "9000_219", FixedActionTipKey = "9000_220";
constexpr std::string_view KeyboardResetTipKey = "9000_228", GamepadResetTipKey = "9000_229";
constexpr float dotsASecond = 4;

}  // namespace

KeyBindingPage::KeyBindingPage(KeshOptionParam& parts)
    : OptionPage(parts, *parts.inputBindingPage),
      listProvider_(parts.listInputSetting->GetObject().GetOrAdd<UIListSelectableProvider>()),
      capture_(PlayerIndex, parts.GetObject()) {
    listProvider_->listComponent = parts.listInputSetting;
    listProvider_->layoutMode = UIListSelectableLayoutMode::Vertical;
    listProvider_->blockOffAxisNavigation = false;

    parts.keyboard->clicked.Add(this, [this] { SwitchInputType(InputBindingDeviceType::Keyboard); });
    parts.Controller->clicked.Add(this, [this] { SwitchInputType(InputBindingDeviceType::Gamepad); });
    parts.ctrlInputType->onChanged.Add(this, [this](int page, const std::string&) {
        SwitchInputType(page == 1 ? InputBindingDeviceType::Gamepad : InputBindingDeviceType::Keyboard);
    });
    parts.inputHelpButton->clicked.Add(this, &KeyBindingPage::OpenInputHelpPage);
    parts.inputResetButton->clicked.Add(this, &KeyBindingPage::ResetCurrentDeviceBindings);
    capture_.onEnded.Add(this, &KeyBindingPage::ShowAndFocusRow);
    // Another gamepad may bear other signs.
    PromptsChanged().Add(this, &KeyBindingPage::ShowKeys);
}

void KeyBindingPage::Update(float deltaTime) {
    if (!IsListening()) return;
    const int dotsBefore = static_cast<int>(listeningTimer_);
    listeningTimer_ += dotsASecond * deltaTime;
    if (static_cast<int>(listeningTimer_) != dotsBefore) ShowListeningPrompt();
}

// ---- Displayed device

void KeyBindingPage::OnOpened() {
    SetCurrentInputType(InputPromptService::UsesGamepad() ? InputBindingDeviceType::Gamepad : InputBindingDeviceType::Keyboard);
}

std::vector<Selectable*> KeyBindingPage::DeviceTabs() const {
    if (!IsVisible()) return {};
    return {Parts().keyboard.Get(), Parts().Controller.Get()};
}

Selectable* KeyBindingPage::CurrentDeviceTab() const {
    return IsVisible() ? DeviceTabs()[currentInputDeviceType_ == InputBindingDeviceType::Gamepad] : nullptr;
}

bool KeyBindingPage::TryStepDevice(int step) {
    Button* const tabs[] = {Parts().keyboard.Get(), Parts().Controller.Get()};
    return UIButtonTabNavigationUtility::TryNavigate(tabs, step, Parts().ctrlInputType->SelectedIndex());
}

void KeyBindingPage::SwitchInputType(InputBindingDeviceType device) {
    if (device == currentInputDeviceType_) return;
    CancelListening();
    SetCurrentInputType(device);
    SelectFormsManager::ClearWithin(Parts().GetObject());
}

void KeyBindingPage::SetCurrentInputType(InputBindingDeviceType device) {
    currentInputDeviceType_ = device;
    Parts().ctrlInputType->SetSelectedIndex(device == InputBindingDeviceType::Gamepad ? 1 : 0);
    RefreshInputSettingList();
    Parts().listInputSetting->ScrollToTop();
}

// ---- Rows

void KeyBindingPage::RefreshInputSettingList() {
    const std::span<const InputActionId> actions = RebindableActionsOf(currentInputDeviceType_);
    rows_.clear();
    Parts().listInputSetting->Rebuild(std::ssize(actions), [&](int index, SceneObject& item) {
        rows_.emplace_back(item.GetOrAdd<ComInputSetting>());
        BindRow(*rows_.back(), actions[index]);
    });
    ShowListeningPrompt();
    RefreshFocusScope();
}

void KeyBindingPage::BindRow(ComInputSetting& row, InputActionId action) {
    ShowKey(row, action);
    row.SetState(InputBindingManager::IsRebindable(action, currentInputDeviceType_), action == capture_.ListeningAction());

    Button& button = row.EnsureButton();
    UIRewardFocusUtility::EnsureSelectableSetup(&button);
    button.neighbours.reset();
    button.clicked.RemoveAllOf(this);
    button.clicked.Add(this, [this, action] { OnRowClicked(action); });
}

void KeyBindingPage::ShowKey(ComInputSetting& row, InputActionId action) const {
    row.SetDisplay(action, InputActionPresentation::GetDisplayName(action), GetBindingMarkup(PlayerIndex, action, currentInputDeviceType_));
}

void KeyBindingPage::ShowKeys() {
    for (const Ref<ComInputSetting>& row : rows_) {
        if (row) ShowKey(*row, row->ActionID);
    }
    if (IsListening()) ShowListeningPrompt();
}

void KeyBindingPage::OnRowClicked(InputActionId action) {
    if (!InputBindingManager::IsRebindable(action, currentInputDeviceType_)) {
        return UI_Win_MessageTip::Refuse(ToLocalizeStr(FixedActionTipKey));
    }
    if (action == capture_.ListeningAction()) return CancelListening(true);
    capture_.Begin(action, currentInputDeviceType_);
    listeningTimer_ = 0;
    ShowAndFocusRow(action);
}

// If the action has no usable row, the first row is focused.
void KeyBindingPage::ShowAndFocusRow(InputActionId action) {
    RefreshInputSettingList();
    if (!IsVisible()) return;
    const ComInputSetting* row = RowOf(action);
    Selectable* button = row && row->button->Interactable() ? row->button.Get() : listProvider_->GetEntrySelectable();
    SelectFormsManager::SetCurrentSelect(button);
    ScrollTo(button);
}

void KeyBindingPage::ScrollTo(const Selectable* control) { listProvider_->EnsureVisible(control); }

void KeyBindingPage::ShowListeningPrompt() {
    const ComInputSetting* row = RowOf(capture_.ListeningAction());
    if (!row) return;
    const int dots = static_cast<int>(listeningTimer_) % 3 + 1;
    SetText(row->txtInputValue, "{0}{1}", FindLocalizedText(ListeningPromptKey).value_or(missingText), std::string_view("...", dots));
}

ComInputSetting* KeyBindingPage::RowOf(InputActionId action) const {
    const auto found = std::ranges::find_if(rows_, [&](const Ref<ComInputSetting>& row) { return row->ActionID == action; });
    return found == rows_.end() ? nullptr : found->Get();
}

// ---- Footer

void KeyBindingPage::RefreshFocusScope() {
    LinkFooter();
    SetFocusScope({Parts().inputHelpButton, Parts().inputResetButton, Parts().inputBackButton}, listProvider_.Get());
}

// The neighbours are set explicitly, because the last row may be scrolled out of view and then can't be found by a search.
void KeyBindingPage::LinkFooter() {
    const Ref<Selectable> help = Parts().inputHelpButton, reset = Parts().inputResetButton, back = Parts().inputBackButton;
    Ref<Selectable> lastRow, rowAbove;
    for (const Ref<ComInputSetting>& row : rows_) {
        if (row->button->Interactable()) rowAbove = std::exchange(lastRow, row->button);
    }
    if (lastRow) lastRow->neighbours = Neighbours{.up = rowAbove, .down = reset};
    help->neighbours = Neighbours{.up = lastRow, .right = reset};
    reset->neighbours = Neighbours{.up = lastRow, .left = help, .right = back};
    back->neighbours = Neighbours{.up = lastRow, .left = reset};
}

void KeyBindingPage::OpenInputHelpPage() {
    CancelListening();
    const std::shared_ptr<KeshView> help = UI_Top_Control::Instance();
    help_ = help.get();
    TopUILayer::instance()->manager->OpenTop(help);
}

bool KeyBindingPage::ShowsHelp() const { return help_ && TopUILayer::instance()->manager->IsOpened(help_.Get()); }

bool KeyBindingPage::TryCloseHelp() {
    if (!ShowsHelp()) return false;
    TopUILayer::instance()->manager->Close(help_.Get());
    if (IsVisible()) SelectFormsManager::SetCurrentSelect(Parts().inputHelpButton.Get());
    return true;
}

void KeyBindingPage::ResetCurrentDeviceBindings() {
    CancelListening();
    InputBindingManager::ResetDeviceBindingsToDefault(PlayerIndex, currentInputDeviceType_);
    UI_Win_MessageTip::ShowTip(
        ToLocalizeStr(currentInputDeviceType_ == InputBindingDeviceType::Gamepad ? GamepadResetTipKey : KeyboardResetTipKey));
    ShowAndFocusRow(InputActionId::None);
}

}  // namespace tallivar
