/*
 * Holds the state of gamepads between the code that reads devices and the code that asks for
 * input. Reported values are clamped, and those of sticks first pass a dead zone. They wait in the
 * pad's controls until Renew makes them current, once for each attached pad.
 */
#include "engine/input/Pads.h"

#include <algorithm>

namespace tallivar {

bool IsButton(PadControl control) {
    const auto within = [control](PadControl first, PadControl last) { return control >= first && control <= last; };
    return !within(PadControl::LeftStickUp, PadControl::LeftStickRight) && !within(PadControl::RightStickUp, PadControl::RightStickRight) &&
           !within(PadControl::Analog0, PadControl::Analog19);
}

Vec2 DeadZone::Apply(Vec2 push) const {
    const float length = glm::length(push);
    // This also keeps a push of length 0 from being normalised.
    if (length <= lower) return {};
    // With the default limits, a push of length 0.575 gets the strength (0.575 - 0.2) / 0.75 =
    // 0.5.
    return Normalised(push) * (length >= upper ? 1 : InverseLerp(lower, upper, length));
}

void Pad::Report(PadControl control, float value) {
    if (control != PadControl::None) controls_.Report(control, Clamp01(value));
}

void Pad::Report(PadStick stick, Vec2 push, DeadZone deadZone) {
    const bool left = stick == PadStick::LeftStick;
    push = deadZone.Apply(push);
    // Clamping makes the opposite direction 0: a y of -0.6 reports 0 for up and 0.6 for down.
    Report(left ? PadControl::LeftStickUp : PadControl::RightStickUp, push.y);
    Report(left ? PadControl::LeftStickDown : PadControl::RightStickDown, -push.y);
    Report(left ? PadControl::LeftStickLeft : PadControl::RightStickLeft, -push.x);
    Report(left ? PadControl::LeftStickRight : PadControl::RightStickRight, push.x);
}

void Pad::Renew() {
    if (IsAtRest()) return;
    wasUsed_ = controls_.Renew();

    bool anyHeld = false;
    // Reads the state that was renewed above, so the order matters.
    for (int i = 0; i < controlCount<PadControl>; ++i) anyHeld |= controls_[PadControl(i)].Held() && IsButton(PadControl(i));
    anyButton_.Report(anyHeld);
    anyButton_.Renew();
}

Pad& Pads::Attach(std::string name, InputKind kind) {
    Pad& pad = *attached_.emplace_back(std::make_unique<Pad>(std::move(name), kind));
    onAttached.Raise(pad);
    return pad;
}

void Pads::Detach(Pad& pad) {
    const auto place = std::ranges::find(attached_, &pad, &std::unique_ptr<Pad>::get);
    if (place == attached_.end()) return;
    // Keeps the pad alive until the listeners have returned, although it has already left the
    // list.
    const std::unique_ptr<Pad> leaving = std::move(*place);
    attached_.erase(place);
    onDetached.Raise(pad);
}

void Pads::Renew() {
    for (const auto& pad : attached_) pad->Renew();
}

}  // namespace tallivar
