/*
 * Turns device input into the state of actions in two passes. Sampling passes input to the actions
 * of each set that still exists and notes the pad and the kind of device used last; renewing then
 * makes the result visible. Sampling has to come first, because it clears the flag that lets an
 * idle set skip its renewal. The update mode decides what triggers the renewal: the frame, a
 * component run by physics steps, or the game itself.
 */
#include "engine/input/ActionSet.h"

#include <algorithm>
#include <utility>

#include "engine/core/The.h"
#include "engine/core/scene/Scenes.h"
#include "engine/input/Devices.h"

namespace tallivar {
namespace {

// Renews the actions before all other step hooks.
class ActionStepper : public Component {
public:
    static constexpr int order = -1'000'000;

    void OnStep() override {
        if (The<ActionSets>().UpdateMode() == InputUpdateMode::PhysicsStep) The<ActionSets>().Renew();
    }
};

// A click on an on-screen button presses no action, but still shows which device the player uses.
InputKind KindThatWentDown(const Devices& devices) {
    if (devices.AnyKeyWentDown()) return InputKind::Key;
    if (devices.AnyMouseButtonWentDown()) return InputKind::Mouse;
    return std::ranges::count(devices.Touches(), Touch::Phase::Began, &Touch::phase) > 0 ? InputKind::Touch : InputKind::None;
}

}  // namespace

// The list holds a Ref, so a destroyed set needn't sign off: the next ActionSets::Sample drops it.
ActionSet::ActionSet() { The<ActionSets>().sets_.emplace_back(this); }

// A deque doesn't move its elements when it grows at the end, so references handed out earlier
// stay valid.
Action& ActionSet::Make(std::string name) { return actions_.emplace_back(*this, std::move(name)); }

Stick& ActionSet::MakeStick(std::string name, const Action& left, const Action& right, const Action& down, const Action& up) {
    return sticks_.emplace_back(std::move(name), left, right, down, up);
}

int ActionSet::PadCount() const { return included_.empty() ? The<Pads>().Count() : static_cast<int>(included_.size()); }

Pad& ActionSet::PadAt(int index) const {
    if (included_.empty()) return The<Pads>().At(index);
    return included_[index] ? *included_[index] : The<Pads>().Null();
}

Pad& ActionSet::ActivePad() const {
    for (int i = 0; i < PadCount(); ++i) {
        if (&PadAt(i) == activePad_.Get()) return *activePad_;
    }
    return The<Pads>().Null();
}

bool ActionSet::AreHandsOff() const {
    for (int i = 0; i < PadCount(); ++i) {
        if (!PadAt(i).IsAtRest()) return false;
    }
    return The<Devices>().AreAtRest();
}

void ActionSet::Sample() {
    const bool handsOff = AreHandsOff();
    // The first sample with hands off still goes through, so that the actions learn of the
    // release. From the second on there is nothing new to read.
    if (std::exchange(handsWereOff_, handsOff) && handsOff) return;
    atRest_ = false;

    for (int i = 0; i < PadCount(); ++i) {
        if (PadAt(i).WasUsed()) activePad_ = &PadAt(i);
    }

    const InputKind before = lastKind_;
    if (const InputKind kind = KindThatWentDown(The<Devices>()); kind != InputKind::None) lastKind_ = kind;
    for (Action& action : actions_) {
        // An action that reports a kind overrules the key, click or touch found above.
        if (const InputKind kind = action.Sample(); kind != InputKind::None) lastKind_ = kind;
    }
    if (lastKind_ != before) onLastKindChanged.Raise(lastKind_);
}

void ActionSet::Renew() {
    if (atRest_) return;
    for (Action& action : actions_) action.Renew();
    for (Stick& stick : sticks_) stick.Renew();
    atRest_ = std::ranges::all_of(actions_, &Action::IsAtRest) && std::ranges::all_of(sticks_, &Stick::IsAtRest);
}

void ActionSets::SetUpdateMode(InputUpdateMode mode) {
    mode_ = mode;
    // The stepper is made once and stays when the mode changes, which is why it checks the mode in
    // each step.
    if (mode != InputUpdateMode::PhysicsStep || stepper_) return;
    stepper_ = SceneObject::Make("ActionStepper");
    stepper_->Add<ActionStepper>();
    Scenes::Keep(*stepper_);
}

void ActionSets::Sample() {
    std::erase_if(sets_, [](const Ref<ActionSet>& set) { return !set; });
    // By index, because a listener may create or destroy sets.
    for (size_t i = 0; i < sets_.size(); ++i) {
        if (ActionSet* set = sets_[i].Get()) set->Sample();
    }
}

void ActionSets::Renew() {
    for (const Ref<ActionSet>& set : sets_) {
        if (set) set->Renew();
    }
}

}  // namespace tallivar
