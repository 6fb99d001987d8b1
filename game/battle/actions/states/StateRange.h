#pragma once

#include "engine/animation/machines/StateTime.h"
#include "game/common/ValidRange.h"

namespace tallivar {

class StateMachine;
struct StateInfo;

// A time range of a state, as written in its file: [0, 0.8] or ["hit", "hit+0.1s"].
struct StateRange {
    StateTime start = 0;
    StateTime end = 1;

    // Converts the range to normalised times of the layer's main state.
    ValidRange In(const StateMachine& machine, int layer) const;

    void ReadJson(const Json& json);
    Json WriteJson() const;
};

// Whether a state's time has reached a moment. The tolerance is for rounding errors in the sum of the steps.
inline bool HasReached(float time, float moment) { return time + 1e-4f >= moment; }

// Detects when a state's time enters and leaves a range. A range shorter than a step still lasts for one step. A looping state enters the
// range in each loop. In other states, a range that ends at 1 lasts until the state is left.
class RangeWatch {
public:
    void Start(ValidRange range) { *this = RangeWatch(range); }
    RangeWatch(ValidRange range = {}) : range_(range) {}

    // Call Ends first and then Begins, in each step. Each returns true once for each time that the range is passed
    bool Ends(const StateInfo& state);
    bool Begins(const StateInfo& state);
    // Closes the range, and returns whether it was open.
    bool Close();

    bool IsOpen() const { return isOpen_; }
    const ValidRange& Range() const { return range_; }

private:
    ValidRange range_;
    int passes_ = 0;
    bool isOpen_ = false;
};

}  // namespace tallivar
