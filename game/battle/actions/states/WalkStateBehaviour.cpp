#include "game/battle/actions/states/WalkStateBehaviour.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/CustomAnimator.h"

namespace tallivar {
namespace {

MoveAction* MoveActionOf(const CharacterTotalController& total) {
    return total.actionManager ? total.actionManager->FindAction<MoveAction>() : nullptr;
}

}  // namespace

void WalkStateBehaviour::Describe(Fields<WalkStateBehaviour>& f) {
    f("pace", &WalkStateBehaviour::pace);
    f("runOut", &WalkStateBehaviour::runOut);
    f("needFlip", &WalkStateBehaviour::needFlip);
    f("needMoveAction", &WalkStateBehaviour::needMoveAction);
}
REGISTER(WalkStateBehaviour);

bool WalkStateBehaviour::SetVelocity(CharacterTotalController& total, const StateInfo& state, int layer, const Gait& gait) {
    MoveAction* move = MoveActionOf(total);
    return move && move->AllowWalking(state.path, layer, gait);
}

void WalkStateBehaviour::Enter() {
    if (FindMove()) AllowWalking();
}

void WalkStateBehaviour::Update() {
    if (!IsMainState() || !FindMove()) return;
    const bool isMoving = AllowWalking();
    if (needMoveAction) ReportMoving(isMoving);
}

// Looks up the action on first use, because the first state may be entered before the character's parts are initialised.
bool WalkStateBehaviour::FindMove() {
    if (!move_) move_ = MoveActionOf(Total());
    return static_cast<bool>(move_);
}

// The MoveAction stores the last value, so that a change between two walking states doesn't report a stop and a start.
void WalkStateBehaviour::ReportMoving(bool isMoving) {
    CustomAnimator& animator = *Total().customAnimator;
    const bool wasMoving = std::exchange(move_->isMoving, isMoving);
    if (isMoving) {
        wasMoving ? animator.Moving(*this, State()) : animator.MoveStart(*this, State());
    } else if (wasMoving) {
        animator.MoveStop(*this, State());
    }
}

}  // namespace tallivar
