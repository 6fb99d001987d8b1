/*
 * Turns pointer, selection and locking changes into one ControlState and shows the look that
 * belongs to it. The handlers update flags and call ShowState, which lets State choose and calls
 * ShowLook if the resulting StateLook isn't the one in shown_. ShowLook sets drawing and shift at
 * once and starts a colour fade, which FadeAll continues. The enabled and fading lists are shared
 * by all controls and hold raw pointers, so OnDisabled must remove the control from both.
 */
#include "engine/ui/controls/Selectable.h"

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/pointers/Hits.h"
#include "engine/ui/pointers/Pointers.h"

namespace tallivar {
namespace {

constexpr float fadeSeconds = 0.1f;

struct Selectables {
    std::vector<Selectable*> enabled, fading;
};

}  // namespace

// The span points into the live vector, so enabling or disabling a control inside a loop over it
// can invalidate the loop. Copy the list first.
std::span<Selectable* const> Selectable::All() { return The<Selectables>().enabled; }

Selectable* Selectable::At(Vec2 screenPoint) {
    const Hit hit = TopHitAt(screenPoint);
    return hit.object ? hit.object->InParents<Selectable>() : nullptr;
}

void Selectable::SetInteractable(bool interactable) {
    if (std::exchange(interactable_, interactable) == interactable || !IsActiveAndEnabled()) return;
    if (!interactable && The<Pointers>().Selected() == &GetObject()) The<Pointers>().Select(nullptr);
    ShowState();
}

void Selectable::Select() { The<Pointers>().Select(&GetObject()); }

// ---- Enabling and disabling

void Selectable::OnCreated() {
    GetRect();
    if (!target) target = Get<Graphic>();
}

void Selectable::OnEnabled() {
    The<Selectables>().enabled.push_back(this);
    // OnDisabled cleared the flag, so it is read afresh. With shown_ null, ShowLook applies the
    // colours without a fade.
    selected_ = The<Pointers>().Selected() == &GetObject();
    shown_ = nullptr;
    ShowState();
}

void Selectable::OnDisabled() {
    std::erase(The<Selectables>().enabled, this);
    std::erase(The<Selectables>().fading, this);
    fadeLeft_ = 0;
    pointersOver_ = 0;
    pressed_ = selected_ = false;
    // ShowState ignores inactive controls, so ShowLook is called directly. The null shown_ makes
    // the change immediate and keeps the control off the fading list.
    if (const Look* look = CurrentLook()) {
        shown_ = nullptr;
        ShowLook(look->at(State()));
    }
}

// ---- State

void Selectable::OnEnter(const PointerEvent&) {
    ++pointersOver_;
    ShowState();
}

void Selectable::OnExit(const PointerEvent&) {
    // An exit could follow the reset to 0 in OnDisabled. A count of -1 would make the next enter
    // yield 0 and show no hover.
    pointersOver_ = std::max(0, pointersOver_ - 1);
    ShowState();
}

void Selectable::OnDown(const PointerEvent& event) {
    pressed_ |= event.button == PointerButton::Left;
    ShowState();
}

void Selectable::OnUp(const PointerEvent& event) {
    pressed_ &= event.button != PointerButton::Left;
    ShowState();
}

void Selectable::OnSelect(const PointerEvent&) {
    selected_ = true;
    ShowState();
}

void Selectable::OnDeselect(const PointerEvent&) {
    selected_ = false;
    ShowState();
}

ControlState Selectable::State() const {
    if (held_) return *held_;
    if (!IsInteractable()) return ControlState::Locked;
    if (pressed_) return ControlState::Pressed;
    if (pointersOver_ > 0) return ControlState::Hover;
    return selected_ ? ControlState::Selected : ControlState::Normal;
}

// ---- Display

void Selectable::SetLook(std::string_view name) {
    look_ = name.empty() ? nullptr : &Skin::Get().LookNamed(name);
    lookName_ = name;
    ShowState();
}

void Selectable::Hold(std::optional<ControlState> state) {
    held_ = state;
    ShowState();
}

void Selectable::ShowState() {
    const Look* look = IsActiveAndEnabled() ? CurrentLook() : nullptr;
    if (!look || shown_ == &look->at(State())) return;
    ShowLook(look->at(State()));
    if (ClipPlayer* player = shown_->clip.empty() ? nullptr : Get<ClipPlayer>()) player->Play(shown_->clip);
}

// The first appearance is shown at once. Later colour changes are faded.
void Selectable::ShowLook(const StateLook& look) {
    const StateLook* before = std::exchange(shown_, &look);
    if (!look.drawing.empty() && (!before || before->drawing != look.drawing)) {
        if (const Ref<Picture> picture = target.As<Picture>()) picture->SetSprite(The<Assets>().Load<Sprite>(look.drawing));
    }
    // Only the difference is added, so movement from elsewhere is kept: going from shift 0 to -2
    // moves by -2, and going back moves by +2.
    if (shifted) shifted->SetAnchoredPosition(shifted->AnchoredPosition() + look.shift - std::exchange(shift_, look.shift));
    if (!before) return ShowColours(1);

    // A fade interrupted halfway starts again from the mixed colours of that moment, so nothing
    // jumps.
    if (target) colourBefore_ = target->GetColour();
    if (label) textBefore_ = label->GetColour();
    // A positive fadeLeft_ means that the control is already in the list. A second entry would
    // count its time down twice a frame.
    if (std::exchange(fadeLeft_, fadeSeconds) <= 0) The<Selectables>().fading.push_back(this);
}

void Selectable::ShowColours(float share) {
    const auto mixed = [&](Colour before, const SkinColour& wanted) {
        return share < 1 ? Lerp(before, wanted.value, share) : wanted.value;
    };
    if (target && shown_->colour) target->SetColour(mixed(colourBefore_, *shown_->colour));
    if (label && shown_->text) label->SetColour(mixed(textBefore_, *shown_->text));
}

void Selectable::FadeAll(float seconds) {
    std::vector<Selectable*>& fading = The<Selectables>().fading;
    for (Selectable* control : fading) {
        control->fadeLeft_ -= seconds;
        // With fadeSeconds at 0.1, a frame of 0.04 leaves 0.06 and gives a share of 0.4. A long
        // frame gives more than 1, which ShowColours treats as finished.
        control->ShowColours(1 - control->fadeLeft_ / fadeSeconds);
    }
    std::erase_if(fading, [](const Selectable* control) { return control->fadeLeft_ <= 0; });
}

void Selectable::Describe(Fields<Selectable>& f) {
    f("interactable", &Selectable::Interactable, &Selectable::SetInteractable);
    f("neighbours", &Selectable::neighbours);
    f("target", &Selectable::target);
    f("label", &Selectable::label);
    f("shifted", &Selectable::shifted);
    f("shift", &Selectable::shift_);  // described, so that the copy of a pressed button isn't shifted for ever
    f("look", &Selectable::LookName, &Selectable::SetLook);
    f("held", &Selectable::Held, &Selectable::Hold);
    f.Operation("Select", &Selectable::Select);
}
REGISTER(Selectable);

void Neighbours::Describe(Fields<Neighbours>& f) {
    f("up", &Neighbours::up);
    f("down", &Neighbours::down);
    f("left", &Neighbours::left);
    f("right", &Neighbours::right);
}

}  // namespace tallivar
