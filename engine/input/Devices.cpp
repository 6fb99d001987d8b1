/*
 * Keeps two copies of the input state: reports from the window change the waiting one, and Renew
 * publishes it once a frame, so that readers see the same state throughout. Keys and buttons pass
 * on their changes one per Renew, while mouse and text are copied over. Touches follow a parallel
 * list of fingers, whose indices must keep matching.
 */
#include "engine/input/Devices.h"

#include <algorithm>

namespace tallivar {
namespace {

constexpr struct {
    Key either, left, right;
} modifiers[] = {
    {Key::Shift, Key::LeftShift, Key::RightShift},
    {Key::Alt, Key::LeftAlt, Key::RightAlt},
    {Key::Command, Key::LeftCommand, Key::RightCommand},
    {Key::Control, Key::LeftControl, Key::RightControl},
};

}  // namespace

void Devices::EndTyping() {
    typing_ = false;
    reportedStrokes_.clear();
    reportedComposition_.clear();
}

void Devices::ReportKey(Key key, bool down) {
    if (key == Key::None) return;
    keys_.Report(key, down);
    for (const auto& [either, left, right] : modifiers) {
        // Reads the reported state, which already includes the line above. If both Shift keys are
        // down and the left one goes up, Shift stays down because of the right one.
        if (key == left || key == right) keys_.Report(either, keys_[left].IsReportedDown() || keys_[right].IsReportedDown());
    }
}

void Devices::ReportButton(MouseControl button, bool down) {
    if (button == MouseControl::None) return;
    buttons_.Report(button, down);
    reportedMouse_.present = true;
}

void Devices::ReportMouse(Vec2 position) {
    reportedMouse_.position = position;
    reportedMouse_.present = true;
}

void Devices::ReportFinger(int64_t id, Vec2 position, bool down, float pressure) {
    // A lifted finger stays listed until its end has been shown. Skipping it lets a new finger
    // reuse the id at once.
    const auto finger = std::ranges::find_if(fingers_, [id](const Finger& each) { return each.id == id && !each.lifted; });
    if (finger != fingers_.end()) {
        finger->position = position;
        finger->pressure = pressure;
        finger->lifted = !down;
    } else if (down) {
        fingers_.push_back({.id = id, .landedAt = position, .position = position, .pressure = pressure});
    }
}

void Devices::ReportStroke(KeyStroke stroke) {
    if (typing_) reportedStrokes_.push_back(std::move(stroke));
}

void Devices::ReportComposition(std::string_view text) {
    if (typing_) reportedComposition_ = text;
}

void Devices::ReleaseEverything() {
    keys_.ReleaseAll();
    buttons_.ReleaseAll();
    for (Finger& finger : fingers_) {
        if (!finger.lifted) finger.lifted = finger.cancelled = true;
    }
    reportedComposition_.clear();
}

void Devices::Renew() {
    anyKeyWentDown_ = keys_.Renew();
    anyButtonWentDown_ = buttons_.Renew();

    // Must precede the copy below, which overwrites the old position. The first position ever
    // reported gives no delta, as there is nothing to measure from.
    mouseDelta_ = mouse_.present ? reportedMouse_.position - mouse_.position : Vec2();
    mouse_ = reportedMouse_;
    // Wheel reports add up within a frame, so the sum starts again from zero, while the position
    // stays.
    reportedMouse_.wheel = {};

    RenewTouches();

    strokes_.swap(reportedStrokes_);
    reportedStrokes_.clear();
    composition_ = reportedComposition_;
}

void Devices::RenewTouches() {
    // Touches that were shown as over in the last frame go now. Going backwards keeps the indices
    // still to be visited unchanged.
    for (size_t i = touches_.size(); i-- > 0;) {
        if (!touches_[i].IsOver()) continue;
        touches_.erase(touches_.begin() + i);
        fingers_.erase(fingers_.begin() + i);
    }

    for (size_t i = 0; i < touches_.size(); ++i) {
        const Finger& finger = fingers_[i];
        Touch& touch = touches_[i];
        touch.delta = finger.position - touch.position;
        touch.position = finger.position;
        touch.pressure = finger.pressure;
        touch.phase = touch.delta == Vec2() ? Touch::Phase::Resting : Touch::Phase::Moved;
        if (finger.lifted) touch.phase = finger.cancelled ? Touch::Phase::Cancelled : Touch::Phase::Ended;
    }

    for (size_t i = touches_.size(); i < fingers_.size(); ++i) {
        const Vec2 place = fingers_[i].landedAt;
        // Begins where the finger landed, even if it has moved on or lifted since. Landing at x =
        // 10 and moving to 14 before Renew shows Began at 10, then Moved with a delta of 4.
        touches_.push_back({.finger = FreeFingerNumber(), .landedAt = place, .position = place, .pressure = fingers_[i].pressure});
    }
}

int Devices::FreeFingerNumber() const {
    // With fingers 0 and 2 listed, the next one gets 1. A touch that has just ended keeps its
    // number for this frame.
    int number = 0;
    while (std::ranges::find(touches_, number, &Touch::finger) != touches_.end()) ++number;
    return number;
}

}  // namespace tallivar
