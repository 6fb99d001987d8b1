#pragma once

#include "engine/animation/machines/StateTime.h"
#include "game/common/ValidRange.h"

namespace tallivar {

class StateMachine;
struct StateInfo;

// A part of a state's duration, as written in its file: [0, 0.8] as fractions, or ["hit", "hit+0.1s"] with an event of its animation.
struct StateRange {
    StateTime start = 0;
    StateTime end = 1;

    // Converts the range to fractions of the duration of the layer's current state, or during a transition of the next one.
    ValidRange In(const StateMachine& machine, int layer) const;

    void ReadJson(const Json& json);
    Json WriteJson() const;
};

// Returns whether a state's time has reached a moment. There is a small tolerance, because the sum of many steps isn't exact.
inline bool HasReached(float time, float moment) { return time + 1e-4f >= moment; }

// Detects when the time of a state enters and leaves a range. A range shorter than a step still lasts for one step. A looping state enters
// the range in each loop. In other states, a range that ends at 1 lasts until the state is left.
class RangeWatch {
public:
    void Start(ValidRange range) { *this = RangeWatch(range); }
    RangeWatch(ValidRange range = {}) : range_(range) {}

    // Call Ends first and then Begins in each step. Ends returns true when the state's time has left the range, and Begins when it has
    // entered it
    bool Ends(const StateInfo& state);
    bool Begins(const StateInfo& state);
    // Ends the range early. Returns whether the state's time was in it.
    bool Close();

    bool IsOpen() const { return isOpen_; }
    const ValidRange& Range() const { return range_; }

private:
    ValidRange range_;
    int passes_ = 0;
    bool isOpen_ = false;
};

}  // namespace tallivar
