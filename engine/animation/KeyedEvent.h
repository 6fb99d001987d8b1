#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace tallivar {

class Json;

// A moment in an animation that the game wants to hear of: a foot comes down, a blow lands, a window has closed.
// Written [seconds, name, value]; the value is a number, a text, or a record of the members below.
struct KeyedEvent {
    float time = 0;
    std::string name;
    std::uint32_t hash = 0;

    // What it brings along. A bare number fills both numbers.
    int intValue = 0;
    float floatValue = 0;
    std::string text;
    std::string audio;
    float volume = 1;
    float balance = 0;
};

// Sorted by time; of equal times the first written comes first. Null gives none.
// Throws JsonError, also for one outside the animation: it would never be raised, and code that waits for it would wait for ever.
std::vector<KeyedEvent> ReadKeyedEvents(const Json& list, float length);

// The stretch of an animation that is played, in its own seconds.
struct PlayedPart {
    float first = 0;
    float last = 0;
    bool loop = false;

    float Length() const { return last - first; }

    // Where the animation stands after so many seconds of play: a loop wraps, all else holds at the end.
    float MomentAt(double played) const;
};

// Goes through all that an animation passes between two times of play, in order: each round's events, then its end.
// It calls no listener itself, so the caller can stop as soon as one of them has changed what is played.
class EventWalk {
public:
    // A time of play before the first update, so that an event at 0 is still to come.
    static constexpr double beforeStart = -1;
    // Thirty frames of 1/60 s must reach half a second, however their sum was rounded.
    static constexpr double slack = 1e-6;

    // For a play that starts part of the way in: it tells what stands right there, and nothing that it left out.
    static constexpr double JustBefore(double played) { return played - 2 * slack; }

    struct Passed {
        const KeyedEvent* event;  // Null for the end of a round.
    };

    // What lies after `from`, up to and including `to`.
    EventWalk(std::span<const KeyedEvent> events, PlayedPart part, double from, double to);

    std::optional<Passed> Next();

private:
    bool IsPassed(double secondsIntoRound) const;

    std::span<const KeyedEvent> events_;
    PlayedPart part_;
    double from_;
    double to_;
    long round_ = 0;
    long lastRound_ = 0;
    size_t next_ = 0;
};

}  // namespace tallivar
