#pragma once

#include <vector>

#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/assets/Loan.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// A battle component that acts on each character at most once in an interval. The interval stands still while the run is paused and, on
// a character's own volumes, during that character's hit-stop.
class IntervalBattleComponentBase : public BattleComponentBase, public ITimeScaleObj {
public:
    // Intervals run out before the same step's contacts are looked at.
    static constexpr int order = -1;
    static void Describe(Fields<IntervalBattleComponentBase>& f);

    // Without `openDamageInterval` the interval is 1 s
    bool openDamageInterval = false;
    float intervalTime = 1;

    // Starts the character's interval and answers true, unless either is missing, the character is dead, or its interval still runs.
    bool AddBeBattleTotal(const BattleComponentBase* receiver, CharacterTotalController* total);
    bool Remembers(const CharacterTotalController& total) const;
    void ForgetTargets();

    void Init(BattleObjectTrigger& trigger) override;
    void Reset() override { ForgetTargets(); }

    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    void OnStep() override;

private:
    struct Target {
        Loan<CharacterTotalController> total;
        float timeLeft;
    };

    std::vector<Target> targets_;
    Ref<CharacterTotalController> carrier_;  // the character whose own volume this is
};

}  // namespace tallivar
