#include "game/world/hub/Walker.h"

#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/world/interaction/InteractionManager.h"

namespace tallivar {
namespace {

constexpr MachineName moveValue = "Move", walkSpeedValue = "WalkSpeed";

// The two things that a walker's receiver can ask of him. They stand on his object.

class WalkerMoveAction final : public JointAction {
public:
    bool Push(Vec2 stick, float) override {
        Need<Walker>().Push(stick);
        return true;
    }
};
REGISTER(WalkerMoveAction);

class WalkerInteractAction final : public ButtonAction {
public:
    bool CanInteract() const override { return Need<InteractionManager>().HasCanInteractObject(); }
    bool Down(float) override {
        if (!CanInteract()) return false;
        Need<InteractionManager>().HandleInteraction();
        return true;
    }
    bool Press(float) override { return false; }
    bool Up(float) override { return false; }
};
REGISTER(WalkerInteractAction);

}  // namespace

void Walker::Describe(Fields<Walker>& f) { f("looksLeft", &Walker::looksLeft); }
REGISTER(Walker);

void Walker::OnCreated() {
    motor_ = Get<CharacterMotor>();
    interaction_ = Get<InteractionManager>();
    receiver_ = GetObject().InChildren<InputReceiver>(Inactive::Too);
    figure_ = GetObject().InChildren<StateMachine>();

    // He is as fast as his walk covers the ground, so that his feet don't slide.
    motor_->maxMoveSpeedBase.SetBaseValue(figure_->GetObject().Need<StateFigure>().skeleton->WalkPace());
    figure_->GetObject().SetLocalRotation(looksLeft ? facingLeft : facingRight);
    SetLed(false);
}

void Walker::SetLed(bool led) {
    pushed_ = move_ = {};
    motor_->ClearMotionState();
    motor_->body->SetKinematic(!led);
    interaction_->SetIsActive(led);
    receiver_->SetEnabled(led);
}

// A receiver says nothing while the stick is at rest, so a frame without a push is what stops him.
void Walker::LogicUpdate(float deltaTime) {
    move_ = std::exchange(pushed_, {});
    interaction_->UpdateAction(deltaTime);
}

// He is driven anew in every step: else the ground would brake him in the second step of a long frame.
void Walker::PhysicUpdate(float deltaTime) {
    if (motor_->CurrentTimeRate() == 0) return;

    if (Equal(move_, {})) {
        motor_->ClearInput();
    } else {
        motor_->AddVelocity(move_, deltaTime);
        SetAnimFlip(figure_->GetObject(), *motor_);
    }
    ShowPace(glm::length(motor_->PushVe()));
}

// The last pace stays while the walk fades out.
void Walker::ShowPace(float share) {
    figure_->SetFloat(moveValue, share > 0 ? 1 : 0);
    if (share > 0) figure_->SetFloat(walkSpeedValue, share);
}

float Walker::Radius() const { return Need<Collider>().GetShape().radius; }

Vec3 Walker::ToMotorFrame(Vec3 direction) const { return motor_->TransToLocalDir(direction); }

}  // namespace tallivar
