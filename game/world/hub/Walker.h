#pragma once

#include "engine/core/scene/Component.h"
#include "game/battle/actions/Actions.h"

namespace tallivar {

class CharacterMotor;
class InputReceiver;
class InteractionManager;
class StateMachine;

// A hero off duty: he walks, and looks at things. His motor, body and search stand beside him, his figure and his receiver below.
// Whoever owns the place ticks him.
class Walker final : public Component, public Steered {
public:
    static constexpr int order = 100;  // after his parts

    static void Describe(Fields<Walker>& f);

    bool looksLeft = false;  // until he first walks

    // His parts
    CharacterMotor& Motor() const { return *motor_; }
    InteractionManager& Interaction() const { return *interaction_; }
    InputReceiver& Receiver() const { return *receiver_; }

    // Until he is led he hears no input and stands like a post, which nobody can shove
    void SetLed(bool led);
    // A push of the stick counts for this frame only.
    void Push(Vec2 stick) { pushed_ = stick; }

    // His ticks: after the frame's input, and before the motor's step
    void LogicUpdate(float deltaTime);
    void PhysicUpdate(float deltaTime);

    float Radius() const override;
    Vec3 ToMotorFrame(Vec3 direction) const override;

    void OnCreated() override;

private:
    void ShowPace(float share);

    Ref<CharacterMotor> motor_;
    Ref<InteractionManager> interaction_;
    Ref<InputReceiver> receiver_;
    Ref<StateMachine> figure_;
    Vec2 pushed_, move_;
};

}  // namespace tallivar
