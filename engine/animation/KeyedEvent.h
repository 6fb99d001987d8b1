#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace tallivar {

class Json;

// An event at a certain time of an animation: a foot touches the ground, an attack hits, a window has closed. In files it is [seconds,
// name, value], and the value is a number, a text, or a record with the members below.
struct KeyedEvent {
    float time = 0;
    std::string name;
    std::uint32_t hash = 0;

    // The values that the event passes to listeners. A single number in the file sets both intValue and floatValue.
    int intValue = 0;
    float floatValue = 0;
    std::string text;
    std::string audio;
    float volume = 1;
    float balance = 0;
};

// Reads events sorted by time; events at the same time stay in the order of the file. Null gives an empty list. Throws JsonError, also for
// an event outside the animation, because code that waits for it would wait forever.
std::vector<KeyedEvent> ReadKeyedEvents(const Json& list, float length);

// The section of an animation that is played, with its start and end in seconds.
struct PlayedPart {
    float first = 0;
    float last = 0;
    bool loop = false;

    float Length() const { return last - first; }

    // Converts the time since the start of playing to a time within the animation. With `loop`, the played part is repeated; without it,
    // the result stays at the part's end.
    float MomentAt(double played) const;
};

// Iterates over everything that an animation passes between two playing times, in order: the events of each loop, followed by its end. It
// doesn't call listeners itself, so the caller can stop as soon as one of them has changed the animation.
class EventWalk {
public:
    // What the constructor of EventWalk gets as `from` in the first update of an animation. It is before the start, so that an event at 0
    // isn't missed.
    static constexpr double beforeStart = -1;
    // Events up to this many seconds ahead count as reached, because thirty frames of 1/60 s must reach half a second despite rounding.
    static constexpr double slack = 1e-6;

    // What the constructor of EventWalk gets as `from` if playing starts in the middle of an animation: events exactly at that position are
    // included, but none before it.
    static constexpr double JustBefore(double played) { return played - 2 * slack; }

    struct Passed {
        const KeyedEvent* event;  // null for the end of a loop
    };

    // Prepares to visit all events after the playing time `from`, up to and including `to`.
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
