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

    // If true, the volume affects the same character once per `intervalTime` seconds, otherwise once per second
    bool openDamageInterval = false;
    float intervalTime = 1;

    // Call this before the volume affects a character. Starts the interval until it can affect that character again, and returns true.
    // Returns false if the character is null or dead, if its interval is still running, or if `receiver` is null: the component of its hurt
    // body that takes this kind of effect.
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
