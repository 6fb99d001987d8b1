#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "game/battle/actions/states/TimedStateBehaviour.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/common/ValidRange.h"

namespace tallivar {

class CharacterTotalController;
class StateMachine;

// Moves the character in a straight line towards its aim, for lunges and charges. The movement ends where the character would touch a wall,
// and then sets the state machine parameter "Blocked". The state's other behaviours use the same aim. If the state shows a warning on the
// ground, that is as long as the movement.
class AddSpeedStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<AddSpeedStateBehaviour>& f);

    float speed = 0;           // speed before the ground changes it: see CharacterMotor::AmendAddSpeed
    bool toTarget = false;     // ignores `speed` and arrives at the target's position when the range ends
    bool passThrough = false;  // the character doesn't collide with others, because it is moved up one layer
    float lead = 0;            // aims where a moving target will be after this many seconds

    // Returns the AddSpeedStateBehaviour of the layer's main state, or null if that has none.
    static const AddSpeedStateBehaviour* OfMainState(const StateMachine& machine, int layer);

    struct Course {
        ValidRange range;  // time from the start of the first range to the end of the last one
        float speed = 0;
        float length = 0;
        bool endsAtWall = false;
    };
    // Calculates the movement in advance. Other behaviours of the same state can call this in their Enter, for example to show a warning.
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
