#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/IUpdateable.h"

namespace tallivar {

class CharacterTotalController;

// Flies the pickup on the same object to the character that pulls it: the pickup lifts away first, then homes in, and is taken on arrival.
// Its body is kinematic meanwhile. The settings are in TallivarGameConfigSetting.
class AbsorbTrajectoryController final : public Component, public IUpdateable {
public:
    // Starts the flight, in which the pickup first lifts away from `sourcePos`, the position of what pulls it. During a flight, this only
    // changes target, speed and taker. The default taker is the character above the target, or else the hero.
    void BeginAbsorb(SceneObject& target, float baseSpeed, Vec3 sourcePos, CharacterTotalController* taker = nullptr);
    // Ends the flight. The pickup falls from its current position.
    void StopAbsorb();
    bool Active() const { return state_ != State::Idle; }

    bool StopIfNotRunning() const override { return true; }
    void HandleUpdate(float deltaTime) override;
    void OnDisabled() override { StopAbsorb(); }

private:
    enum class State { Idle, LiftAway, Homing };

    void SetFlying(bool flying);
    void EnterLift(Vec3 sourcePos);
    void Lift(float deltaTime);
    void EnterHoming();
    void Home(float deltaTime);
    void Arrive();

    State state_ = State::Idle;
    Ref<SceneObject> target_, taker_;
    float baseSpeed_ = 0, liftT_ = 0;
    Vec3 velocity_, liftStart_, liftEnd_;
    bool wasKinematic_ = false, motorWasEnabled_ = true;
};

}  // namespace tallivar
