#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/input/Controls.h"
#include "engine/input/SdlSubsystem.h"

namespace tallivar {

// The gamepad for scripts: The<ScriptPad>(). It is a virtual SDL gamepad, so its input takes the same path as a real one's. SDL merges
// changes of a control between two frames, so change each control at most once a frame.
class ScriptPad {
public:
    ScriptPad() = default;
    ScriptPad(const ScriptPad&) = delete;
    ~ScriptPad() { Unplug(); }

    // Connect and disconnect the gamepad. The game notices it in the next frame.
    void PlugIn();
    void Unplug();
    bool IsPluggedIn() const { return id_ >= 0; }

    // Press buttons and triggers, and push sticks. A stick's y points up. Has tells whether the gamepad has such a button or trigger.
    static bool Has(PadControl control);
    void Set(PadControl control, bool down);
    void Push(PadStick stick, Vec2 push);

private:
    std::optional<SdlSubsystem> subsystem_;
    int id_ = -1;
};

}  // namespace tallivar
