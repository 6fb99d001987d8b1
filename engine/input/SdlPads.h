#pragma once

#include <map>
#include <optional>

#include "engine/core/Ref.h"
#include "engine/input/Pads.h"
#include "engine/input/SdlSubsystem.h"

union SDL_Event;

namespace tallivar {

// The driver behind real gamepads: it turns SDL's controllers and bare joysticks into Pads. The<SdlPads>().
class SdlPads {
public:
    SdlPads() = default;
    SdlPads(const SdlPads&) = delete;
    ~SdlPads();

    // Until then it hears nothing. A simulated run takes only virtual pads, whatever is plugged into the machine.
    void Start();
    // Ignores what concerns no pad.
    void Handle(const SDL_Event& event);

    // For those who drive a virtual pad: SDL's number of a control; -1 if it is no button, or no trigger.
    static int ButtonOf(PadControl control);
    static int TriggerOf(PadControl control);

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
