/*
 * Builds one button for each option of a choice and reports the output of the chosen one through
 * the choice's `select` callback. Clicks and cancels end in `Select`, which clears the box before
 * it reports. Keys, gamepad and hovering all move the same selected index, which confirming then
 * uses. `Init` starts with `Hide`, so a new choice can replace one that is still open.
 */
#include "game/story/talks/boxes/DialogueChoiceShowBox.h"

#include "engine/core/fields/Fields.h"
#include "engine/input/Devices.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/pointers/Pointers.h"
#include "game/common/SceneObjects.h"
#include "game/input/bindings/InputCenter.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/story/talks/TalkData.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"

namespace tallivar {

namespace {

// Returns -1 for the option above, 1 for the one below, and 0 for neither.
int ChoiceDirection() {
    constexpr float axisThreshold = 0.5f;
    const float up = InputCenter::GetUINavigationVector(0).y;
    // Upwards is positive on the axis but earlier in the list: 0.7 gives -1, -0.7 gives 1, and 0.3
    // is too weak and gives 0.
    return std::abs(up) < axisThreshold ? 0 : up > 0 ? -1 : 1;
}

}  // namespace

void DialogueChoiceShowBox::Describe(Fields<DialogueChoiceShowBox>& f) {
    f("choiceButtonPrefab", &DialogueChoiceShowBox::choiceButtonPrefab);
    f("allowCancel", &DialogueChoiceShowBox::allowCancel);
}
REGISTER(DialogueChoiceShowBox);

void DialogueChoiceShowBox::Init(TalkChoice choice) {
    Hide();
    choice_ = std::move(choice);
    // A direction that is already held when the box opens counts as old, so it doesn't move the
    // selection until it changes.
    holdDir_ = ChoiceDirection();
    GetObject().SetActive(true);

    for (const TalkChoice::Option& option : choice_->options) {
        const auto* line = dynamic_cast<const TalkData*>(option.statement.get());
        SceneObject& copy = Instance(choiceButtonPrefab->GetObject(), choiceButtonPrefab->GetObject().Parent());
        copy.SetActive(true);
        SetText(copy.NeedInChildren<Label>(), option.statement->Text());
        Button& button = copy.Need<Button>();
        // A statement of another type than `TalkData` has no lock, so its button can be used.
        button.SetInteractable(!line || line->canInteract);
        button.clicked.Add(this, [this, output = option.output] { Select(output); });
        spawned_.emplace_back(button);
    }
    // The index is -1 after `Hide`, so a step of 1 starts at the first button and selects the
    // first one that isn't locked.
    MoveSelection(1);
}

// Hides the box first, because `select` may open the next choice.
void DialogueChoiceShowBox::Select(int output) {
    // This is a copy, because `Hide` resets `choice_`, and `select` may put the next choice there
    // while it is still running.
    const std::optional<TalkChoice> choice = choice_;
    Hide();
    if (!choice) return;
    PlaySound(output < 0 ? "UICancel" : "UIConfirm");
    choice->select(output);
}

void DialogueChoiceShowBox::Hide() {
    for (const Ref<Button>& button : std::exchange(spawned_, {})) DestroyNow(button->GetObject());
    choice_.reset();
    selectedIndex_ = -1;
    GetObject().SetActive(false);
}

void DialogueChoiceShowBox::MoveSelection(int direction) {
    The<Pointers>().RestMouse();
    const int count = static_cast<int>(spawned_.size());
    for (int step = 1; step <= count; ++step) {
        // Adding twice the count keeps the sum from being negative. With three buttons, going up
        // from index 0 gives (0 - 1 + 6) % 3 = 2, the last one. The final step returns to the
        // start, so if all others are locked the selection stays. An empty list never gets here,
        // which avoids a division by zero.
        const int index = (selectedIndex_ + step * direction + 2 * count) % count;
        if (spawned_[index]->Interactable()) return SetSelectedIndex(index);
    }
}

void DialogueChoiceShowBox::SetSelectedIndex(int index) {
    // Silent for the first selection of a new choice and for the same button again, which a
    // hovering mouse sets at each `OnLate`.
    if (selectedIndex_ >= 0 && index != selectedIndex_) PlaySound("UIFocus");
    selectedIndex_ = index;
    for (int i = 0; i < std::ssize(spawned_); ++i) spawned_[i]->SetLook(i == index ? "brass" : "slate");
}

void DialogueChoiceShowBox::ConfirmCurrent() {
    // There is no selection if all options are locked.
    if (selectedIndex_ >= 0) SelectInputManager::BaseAction1(*spawned_[selectedIndex_]);
}

void DialogueChoiceShowBox::OnLate() {
    const bool wantsCancel = InputCenter::TakeActionDown(0, InputActionId::UICancel) || The<Devices>().WentDown(MouseControl::RightButton);
    // The cooldown is asked last, so it is used only for a cancel that is allowed and wanted. The
    // return is needed because `select` may already have filled this box with the next choice.
    if (allowCancel && wantsCancel && UIInputTriggerCooldown::TryConsumeCancel()) return Select(-1);

    for (int i = 0; i < std::ssize(spawned_); ++i) {
        if (spawned_[i]->State() == ControlState::Hover) SetSelectedIndex(i);
    }
    // Only a change of direction moves the selection, so holding moves it once. The directions 0,
    // 1, 1, 0, 1 move it twice.
    if (const int direction = ChoiceDirection(); std::exchange(holdDir_, direction) != direction && direction != 0)
        MoveSelection(direction);

    // Comes after the movement, so a confirm in the same frame uses the new selection.
    if (InputCenter::TakeActionDown(0, InputActionId::UIConfirm) && UIInputTriggerCooldown::TryConsumeConfirm()) ConfirmCurrent();
}

}  // namespace tallivar
