#pragma once

#include "engine/animation/machines/StateTime.h"
#include "game/common/ValidRange.h"

namespace tallivar {

class StateMachine;
struct StateInfo;

// A stretch of a state as its file writes it: [0, 0.8], or ["hit", "hit+0.1s"].
struct StateRange {
    StateTime start = 0;
    StateTime end = 1;

    // For the main state of that layer.
    ValidRange In(const StateMachine& machine, int layer) const;

    void ReadJson(const Json& json);
    Json WriteJson() const;
};

// Whether a state's time has reached a moment. A sum of steps may fall a hair short of the time that it stands for.
inline bool HasReached(float time, float moment) { return time + 1e-4f >= moment; }

// Follows a state's time through one range. A range that a step jumps over still lasts one step, a looping state goes through it in
// each round, and in other states one that ends at 1 lasts until the state is left.
class RangeWatch {
public:
    void Start(ValidRange range) { *this = RangeWatch(range); }
    RangeWatch(ValidRange range = {}) : range_(range) {}

    // In each step ask Ends first, then Begins. Each answers true once for each pass
    bool Ends(const StateInfo& state);
    bool Begins(const StateInfo& state);
    // Answers whether it was open.
    bool Close();

    bool IsOpen() const { return isOpen_; }
    const ValidRange& Range() const { return range_; }

private:
    ValidRange range_;
    int passes_ = 0;
    bool isOpen_ = false;
};

}  // namespace tallivar
