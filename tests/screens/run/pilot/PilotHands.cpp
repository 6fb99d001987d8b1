/*
 * Turns what the pilot wants pressed into moves on the gamepad, and passes on and records a
 * request just when it changes the remembered state.
 */
#include "tests/screens/run/pilot/PilotHands.h"

#include <utility>

#include "engine/core/The.h"
#include "engine/core/time/Time.h"
#include "engine/input/ScriptPad.h"

namespace tallivar {

void PilotHands::Move::Make() const {
    ScriptPad& pad = The<ScriptPad>();
    button == PadControl::None ? pad.Push(PadStick::LeftStick, stick) : pad.Set(button, down);
}

void PilotHands::Set(PadControl button, bool down) {
    if (down ? held_.insert(button).second : held_.erase(button) > 0) Make({.button = button, .down = down});
}

void PilotHands::Push(Vec2 stick) {
    if (std::exchange(stick_, stick) != stick) Make({.stick = stick});
}

// Set erases the button from held_, so each pass takes the first one afresh instead of keeping an
// iterator.
void PilotHands::LetGo() {
    while (!held_.empty()) Set(*held_.begin(), false);
    Push({});
}

void PilotHands::Make(Move move) {
    move.frame = Time::Frame();
    record_.emplace_back(move).Make();
}

}  // namespace tallivar
