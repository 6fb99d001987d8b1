#pragma once

#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/actions/states/BaseStateBehaviour.h"

namespace tallivar {

// Lets the character walk while its state machine is in this state. During a transition, only the new state counts.
class WalkStateBehaviour final : public BaseStateBehaviour {
public:
    static void Describe(Fields<WalkStateBehaviour>& f);

    float pace = 1;
    float runOut = 1;
    bool needFlip = true;
    bool needMoveAction = false;  // raises the events onMoveStart, onMoving and onMoveStop of the character's animator

    // Lets the stick move a character during a skill. This only applies to the next physics step, so call it in each update of the skill.
    // Returns whether there is any input from the stick.
    static bool SetVelocity(CharacterTotalController& total, const StateInfo& state, int layer, const Gait& gait = {});

protected:
    void Enter() override;
    void Update() override;

private:
    bool FindMove();
    bool AllowWalking() const { return move_->AllowWalking(State().path, Layer(), {pace, runOut, needFlip}); }
    void ReportMoving(bool isMoving);

    Ref<MoveAction> move_;
};

}  // namespace tallivar
