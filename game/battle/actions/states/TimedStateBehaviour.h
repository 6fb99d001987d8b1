#pragma once

#include <vector>

#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"

namespace tallivar {

// A behaviour that acts in some ranges of its state: by default in all of it. "at": "hit" is short for one range that begins there.
// A range at 0 begins in the enter step, and leaving ends what is open.
class TimedStateBehaviour : public BaseStateBehaviour {
public:
    static void Describe(Fields<TimedStateBehaviour>& f);

    std::vector<StateRange> ranges{StateRange()};

protected:
    virtual void BeginRange() {}
    // In each step of a range, the first one too.
    virtual void InRange() {}
    virtual void EndRange() {}

    void Enter() override;
    void Update() override;
    void Leave() override;

private:
    std::vector<RangeWatch> watches_;
};

}  // namespace tallivar
