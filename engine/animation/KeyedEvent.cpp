/*
 * Reads an animation's events and finds those that playing passes between two moments. Playing
 * time runs on through the loops: MomentAt folds it back into the animation, while EventWalk
 * unfolds the events, putting each at its round times the length plus its place in the part. The
 * start of a stretch is excluded and its end included, so updates that follow on from each other
 * report an event once.
 */
#include "engine/animation/KeyedEvent.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/JsonPlaces.h"
#include "engine/core/NameHash.h"
#include "engine/core/fields/Json.h"

namespace tallivar {
namespace {

void ReadValue(const Json& value, KeyedEvent& event) {
    if (value.IsNumber()) {
        event.floatValue = value.Float();
        // The fraction is cut off: 2.7 gives 2, and -2.7 gives -2.
        event.intValue = static_cast<int>(value.Real());
    } else if (value.IsText()) {
        event.text = value.Text();
    } else if (!value.IsNull()) {
        // A misspelt member is an error here. Members that aren't written keep their defaults.
        ExpectOnly(value, {"int", "float", "text", "audio", "volume", "balance"});
        if (const Json* written = value.Find("int")) event.intValue = written->Int();
        if (const Json* written = value.Find("float")) event.floatValue = written->Float();
        if (const Json* written = value.Find("text")) event.text = written->Text();
        if (const Json* written = value.Find("audio")) event.audio = written->Text();
        if (const Json* written = value.Find("volume")) event.volume = written->Float();
        if (const Json* written = value.Find("balance")) event.balance = written->Float();
    }
}

}  // namespace

std::vector<KeyedEvent> ReadKeyedEvents(const Json& list, float length) {
    std::vector<KeyedEvent> events;
    for (const Json& written : ItemsOf(list)) {
        KeyedEvent& event = events.emplace_back();
        event.time = written[0].Float();
        if (event.time < 0 || event.time > length) written.Expected("an event between 0 and the length");
        event.name = written[1].Text();
        event.hash = NameHash(event.name);
        ReadValue(written[2], event);
    }
    std::ranges::stable_sort(events, {}, &KeyedEvent::time);
    return events;
}

float PlayedPart::MomentAt(double played) const {
    // With a part from 1 to 3 and 5 seconds played, two whole rounds of 2 are taken off, which
    // leaves 1 and gives the moment 2.
    if (loop && Length() > 0) return first + static_cast<float>(played - std::floor(played / Length()) * Length());
    // std::clamp needs an upper bound that isn't below the lower one, hence the maximum for a part
    // that ends before it starts.
    return first + static_cast<float>(std::clamp<double>(played, 0, std::max(Length(), 0.f)));
}

// Both ends are shifted by the same slack, so neighbouring stretches still meet without a gap or
// an overlap.
EventWalk::EventWalk(std::span<const KeyedEvent> events, PlayedPart part, double from, double to)
    : events_(events), part_(part), from_(from + slack), to_(to + slack) {
    if (part.loop && part.Length() > 0) {
        // With a length of 2, the stretch from 3 to 7 covers rounds 1 to 3. A start before 0
        // belongs to round 0. Without a loop both stay 0, and there is a single round.
        round_ = static_cast<long>(std::max(from_, 0.0) / part.Length());
        lastRound_ = static_cast<long>(to_ / part.Length());
    }
}

// Each call goes on where the last one stopped, since round_ and next_ keep the place. Events
// outside the played part are skipped.
std::optional<EventWalk::Passed> EventWalk::Next() {
    while (round_ <= lastRound_) {
        while (next_ < events_.size()) {
            const KeyedEvent& event = events_[next_++];
            const bool played = event.time >= part_.first && event.time <= part_.last;
            if (played && IsPassed(event.time - part_.first)) return Passed{&event};
        }
        // Must be asked before round_ goes up, because IsPassed reckons with the current round. An
        // event exactly at the end is thus reported before the end itself.
        const bool ended = IsPassed(part_.Length());
        ++round_;
        next_ = 0;
        if (ended) return Passed{nullptr};
    }
    return std::nullopt;
}

bool EventWalk::IsPassed(double secondsIntoRound) const {
    const double at = static_cast<double>(round_) * part_.Length() + secondsIntoRound;
    return at > from_ && at <= to_;
}

}  // namespace tallivar
