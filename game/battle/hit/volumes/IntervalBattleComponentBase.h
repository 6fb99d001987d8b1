#pragma once

#include <vector>

#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/assets/Loan.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// The base class of components that affect each character at most once per interval. The interval is paused with the run. For a character's
// own volumes it is also paused during that character's hit-stop.
class IntervalBattleComponentBase : public BattleComponentBase, public ITimeScaleObj {
public:
    // The update order. At -1, intervals are counted down before the contacts of the same step are processed.
    static constexpr int order = -1;
    static void Describe(Fields<IntervalBattleComponentBase>& f);

    // If true, `intervalTime` is the interval in seconds. Otherwise the interval is 1 s
    bool openDamageInterval = false;
    float intervalTime = 1;

    // Starts the interval of a character that the volume is about to affect, and returns true. Returns false if an argument is null, the
    // character is dead, or its interval is still running.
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
    Ref<CharacterTotalController> carrier_;  // the character to which the volume belongs; null for projectiles and skill entities
};

}  // namespace tallivar
