#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/input/Controls.h"
#include "engine/input/SdlSubsystem.h"

namespace tallivar {

// The gamepad in a script's hands: The<ScriptPad>(). It is a virtual one of SDL, so it takes the same road as a real one.
// SDL merges what a control does between two frames: change each once a frame.
class ScriptPad {
public:
    ScriptPad() = default;
    ScriptPad(const ScriptPad&) = delete;
    ~ScriptPad() { Unplug(); }

    // The game learns of both in the next frame.
    void PlugIn();
    void Unplug();
    bool IsPluggedIn() const { return id_ >= 0; }

    // Buttons and triggers. Sticks have y up.
    static bool Has(PadControl control);
    void Set(PadControl control, bool down);
    void Push(PadStick stick, Vec2 push);

private:
    std::optional<SdlSubsystem> subsystem_;
    int id_ = -1;
};

}  // namespace tallivar
