#pragma once

#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/FSMManager.h"

namespace tallivar {

class GraphValue;

// States that are used by triggers and other code. `AIDataController::FindState` finds them by `id`.

// Selects the target: the given one while it is active, or else the nearest character that this one attacks.
class TargetManageState final : public FSMState, public AITargetKeeper {
public:
    static constexpr StateID id = StateID::TargetManage;

    void EnterState(const GraphValue& value) override;
    void Action(const GraphValue& value) override;
    void Forget() override { SetTarTrans(nullptr); }

private:
    void GetTarget();
};

// Walks to the current way point. The trigger `MoveToPoint` increases the index, and the next time that the state is entered, it walks to
// the next point.
class MoveWithPointsState final : public FSMState, public WayPoints {
public:
    static constexpr StateID id = StateID::MoveWithPoints;

    void EnterState(const GraphValue& value) override { Begin(value); }
    void Action(const GraphValue& value) override;
    void Forget() override { index = 0; }
};

// Draws the random number for the `RandomValue…` triggers.
class RandomValueState final : public FSMState, public AIDice {
public:
    static constexpr StateID id = StateID::RandomValue;

    void EnterState(const GraphValue&) override { Roll(); }
    void Forget() override { Clear(); }
};

}  // namespace tallivar
