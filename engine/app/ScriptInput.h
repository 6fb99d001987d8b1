#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "engine/input/Controls.h"

namespace tallivar {

// Sends keys, mouse and touch input for scripts: The<ScriptInput>(). It creates SDL events, so this input takes the same path as a player's
// and arrives in the App's next frame. Positions are pixels from the lower left. For gamepads see ScriptPad.
class ScriptInput {
public:
    void SetKey(Key key, bool down);
    void Type(std::string_view text);

    void MoveMouse(Vec2 place);
    void SetButton(MouseControl button, bool down);

    // Sets a finger's position in pixels from the lower left of the screen. The first call with "down" puts the finger on the screen,
    // further ones move it, and one without "down" lifts it.
    void SetFinger(int finger, Vec2 place, bool down);

private:
    Vec2Int mouse_;
    int modifiers_ = 0;
};

}  // namespace tallivar
