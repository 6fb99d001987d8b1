/*
 * Calls BeginRange, InRange and EndRange as the state's time moves through the written ranges.
 * Enter builds one watch for each range, Update asks them in each step, and Leave ends those still
 * open, so that each BeginRange gets its EndRange.
 */
#include "game/battle/actions/states/TimedStateBehaviour.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void TimedStateBehaviour::Describe(Fields<TimedStateBehaviour>& f) {
    // "at" is a short form for a range without length, which is open for one step. Reading it back
    // gives nothing, as the value is kept in `ranges`.
    f(
        "at", [](const TimedStateBehaviour&) { return std::optional<StateTime>(); },
        [](TimedStateBehaviour& self, const std::optional<StateTime>& at) {
            if (at) self.ranges = {{*at, *at}};
        });
    f("ranges", &TimedStateBehaviour::ranges);
}

void TimedStateBehaviour::Enter() {
    watches_.resize(ranges.size());
    for (size_t i = 0; i < ranges.size(); ++i) watches_[i].Start(ranges[i].In(Machine(), Layer()));
    TimedStateBehaviour::Update();
}

// Handles ends before starts, so that of two adjacent ranges the later one applies.
void TimedStateBehaviour::Update() {
    const int visit = Visit();
    for (RangeWatch& watch : watches_) {
        if (IsStillIn(visit) && watch.Ends(State())) EndRange();
    }
    for (RangeWatch& watch : watches_) {
        if (IsStillIn(visit) && watch.Begins(State())) BeginRange();
        if (IsStillIn(visit) && watch.IsOpen()) InRange();
    }
}

void TimedStateBehaviour::Leave() {
    for (RangeWatch& watch : watches_) {
        if (watch.Close()) EndRange();
    }
}

}  // namespace tallivar
