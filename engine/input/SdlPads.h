#pragma once

#include <map>
#include <optional>

#include "engine/core/Ref.h"
#include "engine/input/Pads.h"
#include "engine/input/SdlSubsystem.h"

union SDL_Event;

namespace tallivar {

// Reports real gamepads as Pads: SDL's game controllers and plain joysticks. The<SdlPads>().
class SdlPads {
public:
    SdlPads() = default;
    SdlPads(const SdlPads&) = delete;
    ~SdlPads();

    // Begins to report gamepads. A simulated run reports only virtual ones, whatever is connected to the machine.
    void Start();
    // Processes an SDL event. Those that have nothing to do with gamepads are ignored.
    void Handle(const SDL_Event& event);

    // For code that drives a virtual pad. ButtonOf returns SDL's number of a button, and TriggerOf SDL's axis of a trigger. Both return -1
    // for any other control.
    static int ButtonOf(PadControl control);
    static int TriggerOf(PadControl control);
    // On a pad of an unknown make, returns the numbered button that acts as this control. If there is none, returns the control itself.
    static PadControl NumberedButton(PadControl control);

private:
    struct Opened {
        Ref<Pad> pad;
        bool mapped;
    };

    void Open(int deviceIndex);
    void Unplug(int id);
    static void Close(int id, bool mapped);
    Pad* Find(int id, bool mapped) const;

    std::optional<SdlSubsystem> subsystem_;
    std::map<int, Opened> opened_;
};

}  // namespace tallivar
