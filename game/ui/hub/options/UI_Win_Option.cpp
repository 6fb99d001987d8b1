/*
 * Runs the options window from its opening to the calls after it has closed, and gives input to
 * the page whose tab is selected. The tab group decides which page that is. FollowTabs compares it
 * with `shownPage_` in every update and after each turn made here, then moves the focus over and
 * ends any wait for a new key. An open help takes confirm and cancel before the page does.
 * OnShowing and OnClosing must mirror each other, because one instance is opened repeatedly.
 */
#include "game/ui/hub/options/UI_Win_Option.h"

#include <utility>

#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/Layout.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/messages/GlobalMesseageController.h"
#include "game/state/settings/LocalSettings.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/focus/UISelectorInteractionState.h"
#include "game/ui/focus/pages/UIFocusPageScope.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/options/OptionWindowShortcutGuard.h"
#include "game/ui/hub/options/pages/KeyBindingPage.h"
#include "game/ui/hub/options/pages/LeavePage.h"
#include "game/ui/hub/options/pages/SystemSettingsPage.h"
#include "game/ui/hub/options/tabs/UITabButton.h"
#include "game/ui/hub/options/tabs/UITabGroup.h"
#include "game/ui/hub/options/tabs/UITabPage.h"

namespace tallivar {

REGISTER_SCREEN(UI_Win_Option);

std::shared_ptr<UI_Win_Option> UI_Win_Option::Instance() { return Visitor::Logic()->Singleton<UI_Win_Option>("UI_Win_Option"); }

// Defined here because the header only declares the page classes, and a unique_ptr needs the
// complete type to delete its object.
UI_Win_Option::UI_Win_Option() = default;
UI_Win_Option::~UI_Win_Option() = default;

// ---- Opening and closing

void UI_Win_Option::Open(UIParam param) { Visitor::Window()->Open(Instance(), std::make_shared<AnimationMotion>(), std::move(param)); }

void UI_Win_Option::Close(std::function<void()> closedBack) {
    // Stored before the window is told to close, so that the action is in place however soon
    // OnClosed runs.
    if (closedBack && IsOpen()) closedActions_.push_back(std::move(closedBack));
    Visitor::Window()->Close(this);
}

void UI_Win_Option::OnInitialize() {
    KeshOptionParam& parts = *WindowParam();
    settings_ = std::make_unique<SystemSettingsPage>(parts);
    keys_ = std::make_unique<KeyBindingPage>(parts);
    leave_ = std::make_unique<LeavePage>(parts, *this);

    parts.button_Close->clicked.Add(this, [this] { Close(); });
    parts.button_Control->clicked.Add(this, [this] { TurnTo(*keys_); });
    parts.inputBackButton->clicked.Add(this, [this] { TurnTo(*leave_); });
    // Includes inactive controls, because the pages of the other tabs are hidden at this time.
    for (Selectable* control : Asset()->AllInChildren<Selectable>(Inactive::Too)) UIRewardFocusUtility::EnsureSelectableSetup(control);
}

void UI_Win_Option::OnShowing(const UIParam& param) {
    const auto given = ParamAs<OptionWindowOpenParam>(param);
    // Without a parameter of this type the defaults apply: a battle, no action and no shortcut.
    const OptionWindowOpenParam opening = given ? *given : OptionWindowOpenParam();
    // Removes what an earlier opening may have left, so that its actions aren't called for this
    // one.
    closedActions_.clear();
    if (opening.closedAction) closedActions_.push_back(opening.closedAction);
    if (opening.openedFromShortcut) OptionWindowShortcutGuard::NotifyWindowOpenedFromShortcut(OptionPage::PlayerIndex);

    // Undoes the change by OnClosing, which would otherwise leave the reused window without
    // blocking.
    NeedComponent<Group>().SetBlocks(true);
    leave_->ApplyOpenMode(opening.openMode);
    for (UITabGroup* tabs : Asset()->AllInChildren<UITabGroup>(Inactive::Too)) tabs->ResetToDefault();
    settings_->ShowStoredValues();
    // `shownPage_` is null after a close, so the first page counts as new here and is set up
    // again.
    FollowTabs();

    // What is said in the fight waits, because it can't be read behind this window.
    GlobalMesseageController::Instance()->playManager.Hold(Ref(this), true);
    Visitor::Localization()->AddListener(CHANGED, this, &UI_Win_Option::HandleLocalizationChanged);
    UpdateRunner::instance()->AddUpdateable(this);
}

void UI_Win_Option::OnClosing() {
    // Reported for every close, also one by mouse. If the key isn't held, the next refresh clears
    // the flag at once.
    OptionWindowShortcutGuard::NotifyWindowClosed(OptionPage::PlayerIndex);
    GlobalMesseageController::Instance()->playManager.Hold(Ref(this), false);
    Visitor::Localization()->RemoveListener(CHANGED, this, &UI_Win_Option::HandleLocalizationChanged);
    UpdateRunner::instance()->RemoveUpdateable(this);
    // Blocks clicks on the closing window, which could start to wait for a new key without an end.
    NeedComponent<Group>().SetBlocks(false);
    keys_->CancelListening();
    keys_->TryCloseHelp();
    LocalSettings::SaveNow();
    SelectFormsManager::ClearWithin(*Asset());
    // Forgetting the page makes the next opening treat its first page as a change, even if it is
    // the same one.
    shownPage_ = nullptr;
    PlaySound("UIClose");
}

void UI_Win_Option::OnClosed() {
    // An action may open this window again or destroy it.
    const auto keepAlive = shared_from_this();
    // The list is emptied before the first call. An action that opens the window again makes
    // OnShowing clear and fill `closedActions_`, which must not happen to the list that is being
    // walked.
    for (const auto& action : std::exchange(closedActions_, {})) action();
}

void UI_Win_Option::OnDestroy() {
    // OnClosing removes the same registrations. This covers a window that is destroyed while open,
    // when the runner may already be gone.
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    Visitor::Localization()->RemoveListener(CHANGED, this, &UI_Win_Option::HandleLocalizationChanged);
    keys_.reset();
}

// ---- Pages

void UI_Win_Option::HandleUpdate(float deltaTime) {
    // Must run in every update, not just when cancel is pressed. Otherwise a release between two
    // presses would go unnoticed, and the second press would still be ignored.
    OptionWindowShortcutGuard::Refresh(OptionPage::PlayerIndex);
    // A tab can also change without a call from this class, for example by a click, so it is
    // checked here too.
    FollowTabs();
    keys_->Update(deltaTime);
    leave_->RefreshLocks();
}

void UI_Win_Option::TurnTo(const OptionPage& page) {
    WindowParam()->optionTabGroup->SelectByPage(&page.TabPage());
    FollowTabs();
}

void UI_Win_Option::FollowTabs() {
    OptionPage* page = PageOfCurrentTab();
    // Makes repeated calls harmless: the focus and a running capture are touched only when the
    // page really changes.
    if (page == shownPage_.Get()) return;
    shownPage_ = page;
    keys_->CancelListening();
    // The focus may be on a control of the page that has just been hidden.
    SelectFormsManager::ClearWithin(*Asset());
    if (page == keys_.get()) keys_->OnOpened();
    if (page) page->RefreshFocusScope();
    // While the window is still opening, this is left to OnShowed.
    if (IsShowed()) EnsureFocus();
}

OptionPage* UI_Win_Option::PageOfCurrentTab() const {
    const UITabButton* tab = WindowParam()->optionTabGroup->CurrentTab();
    for (OptionPage* page : std::initializer_list<OptionPage*>{settings_.get(), keys_.get(), leave_.get()}) {
        if (tab && tab->TargetPage() == &page->TabPage()) return page;
    }
    return nullptr;
}

// Labels with a key are updated automatically. This updates the texts that were set by code.
void UI_Win_Option::HandleLocalizationChanged() {
    settings_->ShowStoredValues();
    if (keys_->IsVisible()) keys_->RefreshInputSettingList();
}

// ---- Keys and gamepad

void UI_Win_Option::EnsureFocus() {
    // After use of the pointer no control is focused by force.
    if (InputPromptService::LastHandPointed() || !shownPage_) return;
    // The window also resumes after a floating tip. In that case the focus must not change.
    const Selectable* focused = SelectFormsManager::CurrentSelect();
    if (focused && focused->IsActiveAndEnabled() && focused->GetObject().IsWithin(shownPage_->TabPage().GetObject())) return;

    shownPage_->RefreshFocusScope();
    // Finding the entry can scroll the page, which needs current positions.
    Layout::UpdateNow();
    Selectable* entry = shownPage_->Scope().GetEntrySelectable();
    // Without an entry the focus is removed, so that it doesn't stay on a control outside the
    // page.
    if (!entry) return SelectFormsManager::ClearWithin(*Asset());
    SelectFormsManager::SetCurrentSelect(entry);
    entry->Select();
}

// The tabs above the page, and the two devices to the left of the key bindings.
FocusPage UI_Win_Option::TabsAround() const {
    Selectable* const pageEntry = shownPage_ ? shownPage_->Scope().GetEntrySelectable() : nullptr;
    FocusPage tabs;
    tabs.AddRow(WindowParam()->optionTabGroup->UsableTabButtons(), {.down = pageEntry});
    tabs.AddColumn(
        keys_->DeviceTabs(),
        {.up = WindowParam()->optionTabGroup->CurrentTabButton(), .down = WindowParam()->inputHelpButton.Get(), .right = pageEntry});
    return tabs;
}

// Returns true in every case, so a confirm is used up here even if nothing was focused.
bool UI_Win_Option::TryHandleConfirm() {
    if (keys_->TryCloseHelp()) return true;
    Selectable* focused = SelectFormsManager::CurrentSelect();
    if (shownPage_ && shownPage_->Scope().ContainsSelectable(focused)) {
        SelectInputManager::BaseAction1(*focused);
    } else if (TabsAround().ExitsOf(focused)) {
        SelectInputManager::BaseAction1(*focused);
        FollowTabs();
        // If the click turned the page, FollowTabs has cleared the focus or put it on the page.
        // This returns it to the tab, so that the player can go on from there.
        MoveFocusTo(focused);
    }
    return true;
}

bool UI_Win_Option::TryHandleCancelAction() {
    if (OptionWindowShortcutGuard::ShouldIgnoreCancelAction(OptionPage::PlayerIndex)) return true;
    // One press undoes one thing: first the help, then the adjusting of a control, then the wait
    // for a key, and at last the window itself.
    if (keys_->TryCloseHelp() || UISelectorInteractionState::TryExitAdjust(SelectFormsManager::CurrentSelect())) return true;
    keys_->IsListening() ? keys_->CancelListening(true) : Close();
    return true;
}

bool UI_Win_Option::TryHandleNavigation(Vec2 direction) {
    if (keys_->ShowsHelp()) return true;
    if (!shownPage_ || UISelectorInteractionState::IsAdjustingCurrentSelection()) return false;
    // Tabs come before the page, because the page can't move a focus that is outside it. With a
    // gamepad this step is skipped.
    if (!InputPromptService::UsesGamepad() && MoveAmongTabs(direction)) return true;
    if (!shownPage_->Scope().MoveFocus(direction)) return false;
    keys_->ScrollTo(SelectFormsManager::CurrentSelect());
    return true;
}

// The exits of the tabs are only determined when the focus is on one, because that scrolls the page to its entry.
bool UI_Win_Option::MoveAmongTabs(Vec2 direction) const {
    const Selectable* focus = SelectFormsManager::CurrentSelect();
    const UIFocusPageScope& page = shownPage_->Scope();
    if (!page.ContainsSelectable(focus)) {
        const FocusPage tabs = TabsAround();
        const FocusExits* exits = tabs.ExitsOf(focus);
        if (exits) MoveFocusTo(exits->Towards(direction), direction);
        // Counts as handled even if there is no exit in this direction, so the page doesn't move
        // the focus instead.
        return exits != nullptr;
    }
    // A neighbour on the page has priority, and false lets TryHandleNavigation move there. For
    // example, up in the middle of a page stays on it, while up from its top row reaches the
    // current tab.
    if (page.TryResolveNavigation(focus, direction)) return false;
    const FocusExits beyond{.up = WindowParam()->optionTabGroup->CurrentTabButton(), .left = keys_->CurrentDeviceTab()};
    return MoveFocusTo(beyond.Towards(direction), direction);
}

bool UI_Win_Option::TryHandleTab(int step) {
    if (keys_->ShowsHelp()) return false;
    const bool turned = WindowParam()->optionTabGroup->TryClickRelative(step);
    // Called at once, so that the new page is ready for further input in the same frame.
    FollowTabs();
    return turned;
}

bool UI_Win_Option::TryHandleSubTab(int step) {
    // TryStepDevice has an effect, so it comes last and runs only if the page is visible without
    // the help.
    if (!keys_->IsVisible() || keys_->ShowsHelp() || !keys_->TryStepDevice(step)) return false;
    // EnsureFocus keeps a focus that is still valid on the page. Clearing it first makes the focus
    // start at the entry of the new device's list.
    SelectFormsManager::ClearWithin(*Asset());
    EnsureFocus();
    return true;
}

}  // namespace tallivar
