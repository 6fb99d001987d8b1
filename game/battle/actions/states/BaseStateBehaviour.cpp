/*
 * Turns the callbacks of a state machine into Enter, Update and Leave calls for the character that
 * owns the machine, and computes where its attacks aim. OnEnter looks the character up and starts
 * a visit. The later callbacks do nothing unless a visit is running, and store the new state
 * before they pass the call on.
 */
#include "game/battle/actions/states/BaseStateBehaviour.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/states/AddSpeedStateBehaviour.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/common/geometry/Ground.h"
#include "game/run/VSBattleManager.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

void BaseStateBehaviour::OnEnter(StateMachine& machine, const StateInfo& state, int layer) {
    if (!total_) {
        machine_ = machine;
        total_ = machine.GetObject().InParents<CharacterTotalController>(Inactive::Too);
        if (!total_) return;
    }
    // A visit that is still running here never got its OnLeave. It is abandoned before state_ and
    // layer_ are overwritten, so that Abandon still sees the old values.
    if (std::exchange(isRunning_, false)) Abandon();

    state_ = state;
    layer_ = layer;
    ++visit_;
    // Set before Enter, because code in Enter may already check IsStillIn.
    isRunning_ = true;
    Enter();
}

void BaseStateBehaviour::OnUpdate(StateMachine&, const StateInfo& state, int) {
    if (!isRunning_) return;
    state_ = state;
    Update();
}

void BaseStateBehaviour::OnLeave(StateMachine&, const StateInfo& state, int) {
    // The flag is cleared before Leave runs, so a visit that was already abandoned isn't left a
    // second time.
    if (!std::exchange(isRunning_, false)) return;
    state_ = state;
    Leave();
}

void BaseStateBehaviour::AbandonIfRebound() {
    // IsMainState is also false during an ordinary fade, so a call at that time would end the
    // behaviour too early.
    if (!isRunning_ || IsMainState()) return;
    isRunning_ = false;
    Abandon();
}

bool BaseStateBehaviour::IsMainState() const { return machine_->Main(layer_).path == state_.path; }

BaseStateBehaviour::Aim BaseStateBehaviour::TakeAim() const {
    const Vec3 position = Total().Position();
    const SceneObject* target = CharacterTotalControllerUtility::GetAITarget(Total());
    Vec3 point = target ? target->Position() : position;
    const AddSpeedStateBehaviour* lunge = target ? AddSpeedStateBehaviour::OfMainState(*machine_, layer_) : nullptr;
    const auto* runner = lunge && lunge->lead > 0 ? target->Get<CharacterTotalController>() : nullptr;
    if (runner && runner->Motor()) point += RemoveY(runner->Motor()->WorldVelocity()) * lunge->lead;
    // Keeps the aim away from the walls by the character's radius, because a large body can't reach a small target that stands at a wall.
    const RoomCreateForm* room = VSBattleManager::currentRoom();
    if (lunge && room) {
        const Vec3 margin(Total().Radius());
        // In a room from x = 0 to 20, a character with radius 1.5 aims at 18.5 if its target
        // stands at 19.5. The height of the point is kept.
        const Vec3 inside = glm::min(glm::max(point, room->RoomEnvelope().min + margin), room->RoomEnvelope().max - margin);
        point = {inside.x, point.y, inside.z};
    }
    const Vec3 direction = Normalised(RemoveY(point - position));
    return {direction != Vec3() ? direction : Vec3(Total().Facing(), 0, 0), point};
}

}  // namespace tallivar
