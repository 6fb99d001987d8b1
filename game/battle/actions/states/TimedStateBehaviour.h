#pragma once

#include <vector>

#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"

namespace tallivar {

// A behaviour that acts during some time ranges of its state, by default during all of it. In files, "at": "hit" is short for a single
// range that starts at the event "hit" of the state's animation and lasts for one update. A range that starts at 0 begins when the state is
// entered. Leaving the state ends all open ranges.
class TimedStateBehaviour : public BaseStateBehaviour {
public:
    static void Describe(Fields<TimedStateBehaviour>& f);

    std::vector<StateRange> ranges{StateRange()};

protected:
    virtual void BeginRange() {}
    // Called in each update of the state machine during a time range, including the first one.
    virtual void InRange() {}
    virtual void EndRange() {}

    void Enter() override;
    void Update() override;
    void Leave() override;

private:
    std::vector<RangeWatch> watches_;
};

}  // namespace tallivar
