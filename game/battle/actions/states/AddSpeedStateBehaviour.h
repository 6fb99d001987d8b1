#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "game/battle/actions/states/TimedStateBehaviour.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/common/ValidRange.h"

namespace tallivar {

class CharacterTotalController;
class MachinePlan;
class StateMachine;

// Moves the character in a straight line towards its aim, for lunges and charges. The movement ends where the character would touch a wall,
// and then sets the state machine parameter "Blocked". The state's other behaviours use the same aim. If the state shows a warning on the
// ground, that is as long as the movement.
class AddSpeedStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<AddSpeedStateBehaviour>& f);

    float speed = 0;           // speed of the movement in m/s, before the ground changes it: see CharacterMotor::AmendAddSpeed
    bool toTarget = false;     // ignores `speed`: the character moves so fast that it reaches the target when the movement ends
    bool passThrough = false;  // the character passes through others, because it is moved to the next higher collision layer
    float lead = 0;            // aims where a moving target will be after this many seconds

    // Returns the AddSpeedStateBehaviour of the layer's current state, or during a transition of the next one. Null if that state has none.
    static const AddSpeedStateBehaviour* OfMainState(const StateMachine& machine, int layer);

    // For the content check: finds movements in which the character's body touches others before its attack volume does.
    static void Check(const CharacterTotalController& total, const MachinePlan& plan, std::vector<std::string>& faults);

    struct Course {
        ValidRange range;  // start and end of the movement, as fractions of the state's duration
        float speed = 0;
        float length = 0;
        bool endsAtWall = false;
    };
    // Calculates the movement in advance. `layer` is the state machine layer with this state, and `direction` that of the movement. `point`
    // is the target's position, which only counts with `toTarget`. Other behaviours of the same state can call this in their Enter, for
    // example to show a warning.
    Course PlanCourse(const CharacterTotalController& total, int layer, Vec3 direction, Vec3 point) const;

private:
    void Enter() override;
    void BeginRange() override;
    void InRange() override;
    void EndRange() override;

    Course course_;
    Vec3 start_, direction_;
    bool isMoving_ = false;
    std::optional<AutoAddLayerHandle> layerHandle_;
};

}  // namespace tallivar
