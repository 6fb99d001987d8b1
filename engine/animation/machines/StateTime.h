#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace tallivar {

class Json;

// A moment within a state, as a machine's file writes it:
//
//     0.8            normalised time
//     "0.4s"         seconds, at the state's own speed
//     "hit"          the first event of that name in the state's animation
//     "hit-0.35s"    so long before that event, or with "+" after it
//
// By naming events, one file serves figures of any timing. StateMachine::TimeOf answers the normalised time.
struct StateTime {
    StateTime(float normalised = 0) : normalised(normalised) {}
    static StateTime OfEvent(std::string_view name, float secondsLater = 0);

    // Throws JsonError.
    void ReadJson(const Json& json);
    Json WriteJson() const;

    float normalised = 0;  // Counts only without an event.
    float seconds = 0;
    std::string event;
    std::uint32_t eventHash = 0;
};

}  // namespace tallivar
