#pragma once

#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/FSMManager.h"

namespace tallivar {

class GraphValue;

// The states that triggers and other code read. `id` is what `AIDataController::FindState` finds them by.

// Keeps a target: the one it was given while that is active, else the nearest whom the character attacks.
class TargetManageState final : public FSMState, public AITargetKeeper {
public:
    static constexpr StateID id = StateID::TargetManage;

    void EnterState(const GraphValue& value) override;
    void Action(const GraphValue& value) override;
    void Forget() override { SetTarTrans(nullptr); }

private:
    void GetTarget();
};

// Walks to the current way point. The trigger `MoveToPoint` counts on, and the next entry takes the next point.
class MoveWithPointsState final : public FSMState, public WayPoints {
public:
    static constexpr StateID id = StateID::MoveWithPoints;

    void EnterState(const GraphValue& value) override { Begin(value); }
    void Action(const GraphValue& value) override;
    void Forget() override { index = 0; }
};

// Rolls the number for which the `RandomValue…` triggers compete.
class RandomValueState final : public FSMState, public AIDice {
public:
    static constexpr StateID id = StateID::RandomValue;

    void EnterState(const GraphValue&) override { Roll(); }
    void Forget() override { Clear(); }
};

}  // namespace tallivar
