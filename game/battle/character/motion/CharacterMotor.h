#pragma once

#include <optional>
#include <string>

#include "engine/physics/Physics.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

class GroundSmoothComponent;

// The motor of a character that walks: its speed is a stat, and the ground brakes it in each step in which nothing drives it.
class CharacterMotor : public GravityMotor {
public:
    static void Describe(Fields<CharacterMotor>& f);

    FloatNumeric maxMoveSpeedBase;
    FloatNumeric addMoveSpeed;
    FloatNumeric selfSmooth{1};      // higher means less friction
    bool isDefaultGround = false;    // it walks on a flat floor, and never leaves its height
    bool closeGroundSmooth = false;  // no friction while something holds it
    bool needFriction = true;        // nor while it is thrown back

    // Modifiers can at most double it, or cut it to a tenth.
    float MaxMoveSpeed() const override;

    // Walking. AddVelocity also spares the next step its friction; the others only set input and direction
    void AddVelocity(Vec2 move, float deltaTime) override;
    virtual void AddMoveVelocity(Vec2 worldMove, float deltaTime);
    // A move that isn't given in the world's axes is given in the main camera's.
    void AddMotorVecity(Vec2 add, float deltaTime, bool isWorldMove);
    Vec3 CurrentDir() const override { return currentDir_; }
    void SetCurrentDir(Vec3 localDir) override { currentDir_ = localDir; }

    // Set together with a velocity, so that the next step doesn't brake it
    bool HasAddSpeed() const { return stepsWithoutFriction_ > 0; }
    void SetHasAddSpeed(bool has) { stepsWithoutFriction_ = has ? 1 : 0; }

    // The ground below it. The character's senses write this
    void GetGroundSmooth(const RayHit& groundHit, Ref<GroundSmoothComponent> groundComponent);
    void ClearGroundSmooth();
    void ApplyDefaultGroundConstraint();
    // How hard it brakes there, in m/s², and what is left of an acceleration.
    float AmendSlowDownSpeed() const;
    float AmendAddSpeed(float addSpeed) const;
    float AmendAddSpeed() const { return AmendAddSpeed(addMoveSpeed.FinalValue()); }

    // For developers: logs the body's speed at the end of the frame.
    Routine PrintSpeed();

    void ClearMotionState() override;
    void OnCreated() override;
    void OnStep() override;

private:
    void GroundSlowdown(float deltaTime);
    std::optional<Vec2> LevelDirectionOfSlide(float braking) const;

    Vec3 currentDir_;
    int stepsWithoutFriction_ = 0;
    std::optional<Vec3> groundNormal_;
    Ref<GroundSmoothComponent> ground_;
};

// What a character's state machine calls its values.
struct CharaAnimParamas {
    std::string moveX = "velocityX";
    std::string moveY = "velocityY";
    std::string ground = "isGroup";
    std::string onDamage = "onDamage";
    std::string onShot = "onShot";
    std::string onAttack = "onAttack";
    std::string onStand = "onStand";
};

}  // namespace tallivar
