/*
 * Gives state graphs several ways to choose a heading: reverse it, turn to a given side, draw it
 * at random or leave the choice to the driver. The states keep no data of their own; the heading
 * is stored through `Driver()`, and none of them resets it on exit.
 */
#include "engine/core/Math.h"
#include "engine/graph/GraphValue.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/RandomValues.h"

namespace tallivar {

// States that set the direction in which `Walk` walks.
namespace {

class TurnState : public FSMState {
protected:
    void EnterState(const GraphValue&) override {
        if (!Driver().Move()) return;
        const Vec3 old = Driver().Heading();
        // A heading of (1, 0, -1) becomes (-1, 0, 1). With x at 0 a negation would give no
        // sideways push, so the facing supplies x and z instead.
        const Vec3 heading = old.x != 0 ? -old : Vec3(Total().Facing(), 0, Total().Facing());
        Driver().SetHeading(heading);
        Driver().Push({heading.x, 0}, AIDriver::turnStrength);
    }
};
AI_STATE(Turn);

// The value is true for right.
class FixedFacingDirectionState final : public TurnState {
    void EnterState(const GraphValue& value) override {
        const std::optional<bool> facesRight = value.As<bool>();
        // A missing value or one that matches the facing changes nothing.
        if (facesRight && *facesRight != (Total().Facing() > 0)) TurnState::EnterState(value);
    }
};
AI_STATE(FixedFacingDirection).Enter(slots::Bool);

// Sets x and z to -1 or 0 each.
class SetMotorRandomDirState final : public FSMState {
    void EnterState(const GraphValue& value) override { Action(value); }
    void Action(const GraphValue&) override {
        // Drawn in its own statement, because C++ doesn't fix the order in which arguments are
        // evaluated.
        const int x = Range(-1, 1);
        Driver().SetHeading(Vec3(x, 0, Range(-1, 1)));
    }
};
AI_STATE(SetMotorRandomDir);

class InputDirRandomState final : public FSMState {
    void EnterState(const GraphValue&) override { Driver().HeadAnywhereElse(); }
};
AI_STATE(InputDirRandom);

class SeekNoiseState final : public FSMState {
    void Action(const GraphValue&) override { Driver().HeadForNoise(); }
};
AI_STATE(SeekNoise);

}  // namespace
}  // namespace tallivar
