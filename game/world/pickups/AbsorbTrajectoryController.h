#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/IUpdateable.h"

namespace tallivar {

class CharacterTotalController;

// The flight of the pickup on the same object: it lifts away from the character that pulls it, homes in, and is taken on arrival.
// The pickup's body is kinematic meanwhile. The numbers are in TallivarGameConfigSetting.
class AbsorbTrajectoryController final : public Component, public IUpdateable {
public:
    // During a flight this only changes target, speed and taker. The default taker is the character above the target, else the hero.
    void BeginAbsorb(SceneObject& target, float baseSpeed, Vec3 sourcePos, CharacterTotalController* taker = nullptr);
    // The pickup falls from where it is.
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
