#pragma once

#include <optional>
#include <string>

#include "engine/physics/Physics.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

class GroundSmoothComponent;

// The motor of a walking character. Its speed is an attribute, and the ground slows it down in each step in which nothing drives it.
class CharacterMotor : public GravityMotor {
public:
    static void Describe(Fields<CharacterMotor>& f);

    FloatNumeric maxMoveSpeedBase;
    FloatNumeric addMoveSpeed;
    FloatNumeric selfSmooth{1};      // smoothness of the character; a higher value means less friction
    bool isDefaultGround = false;    // if true, the floor is flat and the character's height never changes
    bool standsFirm = false;         // if true, only the hero and giants can push this character while it stands
    bool closeGroundSmooth = false;  // if true, there is no friction, because something holds the character
    bool needFriction = true;        // if false, there is no friction, because the character is being knocked back

    // The maximum speed of the character. Modifiers can only change it to between a tenth and twice the base value.
    float MaxMoveSpeed() const override;

    // Set the walking input. Only AddVelocity also turns off friction for the next step
    void AddVelocity(Vec2 move, float deltaTime) override;
    virtual void AddMoveVelocity(Vec2 worldMove, float deltaTime);
    // Sets the walking input, whose length is a fraction of the maximum speed. The direction is in world coordinates if `isWorldMove` is
    // true, otherwise in those of the main camera.
    void AddMotorVecity(Vec2 add, float deltaTime, bool isWorldMove);
    Vec3 CurrentDir() const override { return currentDir_; }
    void SetCurrentDir(Vec3 localDir) override { currentDir_ = localDir; }

    // Whether the next physics step is without friction. Set this to true when you set a velocity, which friction would otherwise reduce
    bool HasAddSpeed() const { return stepsWithoutFriction_ > 0; }
    void SetHasAddSpeed(bool has) { stepsWithoutFriction_ = has ? 1 : 0; }

    // Set and remove the ground below the character. Called by its ground sense
    void GetGroundSmooth(const RayHit& groundHit, Ref<GroundSmoothComponent> groundComponent);
    void ClearGroundSmooth();
    void ApplyDefaultGroundConstraint();
    // The deceleration on the current ground in m/s², and the part of an acceleration that the ground allows.
    float AmendSlowDownSpeed() const;
    float AmendAddSpeed(float addSpeed) const;
    float AmendAddSpeed() const { return AmendAddSpeed(addMoveSpeed.FinalValue()); }

    // For developers: logs the body's speed at the end of the frame.
    Routine PrintSpeed();

    void ClearMotionState() override;
    void OnCreated() override;
    void OnStep() override;

private:
    void Brake();
    void GroundSlowdown(float deltaTime);
    std::optional<Vec2> LevelDirectionOfSlide(float braking) const;

    Vec3 currentDir_;
    int stepsWithoutFriction_ = 0;
    std::optional<Vec3> groundNormal_;
    Ref<GroundSmoothComponent> ground_;
};

// Names of the values in a character's state machine.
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
