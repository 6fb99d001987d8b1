#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "game/battle/actions/states/TimedStateBehaviour.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/common/ValidRange.h"

namespace tallivar {

class CharacterTotalController;
class StateMachine;

// A lunge or a charge along the aim. It ends where the character would touch a wall, and then sets the machine's "Blocked".
// The other behaviours of its state aim as it does, and a lane among them is as long as its way.
class AddSpeedStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<AddSpeedStateBehaviour>& f);

    float speed = 0;           // before the ground has its say: see CharacterMotor::AmendAddSpeed
    bool toTarget = false;     // instead, just as fast that the range ends where the target stood
    bool passThrough = false;  // one layer up, where it meets no character
    float lead = 0;            // seconds: it aims where a target that keeps its course will be then

    // The lunge of a layer's main state, or null.
    static const AddSpeedStateBehaviour* OfMainState(const StateMachine& machine, int layer);

    struct Course {
        ValidRange range;  // from the beginning of its first range to the end of its last
        float speed = 0;
        float length = 0;
        bool endsAtWall = false;
    };
    // For any behaviour of the state, while that is entered.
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
