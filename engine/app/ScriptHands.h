#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "engine/input/Controls.h"

namespace tallivar {

// Hands that aren't there: The<ScriptHands>(). They push SDL's events, so what they do takes the same road as a player's input, and
// shows in the App's next frame. Places are the screen's pixels from the lower left. The gamepad is ScriptPad.
class ScriptHands {
public:
    void SetKey(Key key, bool down);
    void Type(std::string_view text);

    void MoveMouse(Vec2 place);
    void SetButton(MouseControl button, bool down);

    // The first call lands the finger, further ones move it.
    void SetFinger(int finger, Vec2 place, bool down);

private:
    Vec2Int mouse_;
    int modifiers_ = 0;
};

}  // namespace tallivar
