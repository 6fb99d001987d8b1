#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "engine/input/Controls.h"

namespace tallivar {

// Keys, mouse and fingers for scripts: The<ScriptInput>(). It pushes SDL's events, so its input takes the same path as a player's input,
// and shows in the App's next frame. Places are the screen's pixels from the lower left. The gamepad is ScriptPad.
class ScriptInput {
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
