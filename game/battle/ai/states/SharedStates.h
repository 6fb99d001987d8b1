#pragma once

#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/FSMManager.h"

namespace tallivar {

class GraphValue;

// States of state graphs that are also used by triggers and other code. `AIDataController::FindState` finds them by their `id`.

// Selects the AI's target: the object that the mind's file gives for it, otherwise the nearest character that this one attacks. The nearest
// one is only searched for when there is no active target.
class TargetManageState final : public FSMState, public AITargetKeeper {
public:
    static constexpr StateID id = StateID::TargetManage;

    void EnterState(const GraphValue& value) override;
    void Action(const GraphValue& value) override;
    void Forget() override { SetTarTrans(nullptr); }

private:
    void GetTarget();
};

// Lets the character walk to the current point of the list in the mind's file. When the trigger `MoveToPoint` has increased the index, the
// character walks to the next point the next time that the state is entered.
class MoveWithPointsState final : public FSMState, public WayPoints {
public:
    static constexpr StateID id = StateID::MoveWithPoints;

    void EnterState(const GraphValue& value) override { Begin(value); }
    void Action(const GraphValue& value) override;
    void Forget() override { index = 0; }
};

// Selects a random number, which the triggers `RandomValue…` compare with their ranges.
class RandomValueState final : public FSMState, public AIDice {
public:
    static constexpr StateID id = StateID::RandomValue;

    void EnterState(const GraphValue&) override { Roll(); }
    void Forget() override { Clear(); }
};

}  // namespace tallivar
