#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace tallivar {

class Json;

// A time within a state, as written in a machine's file:
//
//     0.8            normalised time
//     "0.4s"         seconds, at the state's own speed
//     "hit"          the first event with that name in the state's animation
//     "hit-0.35s"    this long before that event, or after it with "+"
//
// With events, one file works for figures with different animations. StateMachine::TimeOf returns the normalised time.
struct StateTime {
    StateTime(float normalised = 0) : normalised(normalised) {}
    static StateTime OfEvent(std::string_view name, float secondsLater = 0);

    // Reads a time in one of the forms above. Throws JsonError for anything else.
    void ReadJson(const Json& json);
    Json WriteJson() const;

    float normalised = 0;  // a fraction of the state's length; only used without an event
    float seconds = 0;
    std::string event;
    std::uint32_t eventHash = 0;
};

}  // namespace tallivar
