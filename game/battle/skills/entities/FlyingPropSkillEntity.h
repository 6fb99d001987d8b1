#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

class CustomGravityRigidbody;
class GravityMotor;
class SceneObject;

// A skill entity that is moved by a motor. Its lifetime is affected by the time scale of game objects.
class FlyingPropSkillEntity : public SkillEntityBase, public ITimeScaleObj {
public:
    static void Describe(Fields<FlyingPropSkillEntity>& f);

    Ref<GravityMotor> motor;  // moves the entity; by default the motor on the same object, and null if the entity doesn't move
    GravityMotor* Motor() const { return motor.Get(); }
    FloatNumeric dieTime{1};
    FloatNumeric speed;
    bool rotation = true;  // turns the entity in its direction of flight
    bool onDisappearFallDown = false;

    // Places the entity at the point and sets its velocity, along the point's right axis or the given direction
    void SetTrans(SceneObject& point) override;
    virtual void SetTrans(SceneObject& point, Vec3 direction);

    void ReleaseEnter() override;
    // Ends the entity. Unlike in the base class, `onReleaseEnd` isn't raised.
    void ReleaseEnd() override;
    // Enables or disables the entity's updates and its trigger volumes.
    virtual void SwitchStatus(bool isOn);
    void Disappear() { RecoverAsset(); }
    void RefreshTime() { time_ = 0; }
    // Turns on gravity for the entity, so that it falls.
    void OnDisapper();

    // The entity's time scale. If it is below another time-scaled object, it uses the time scale of that object
    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    ITimeScaleObj* RootTSO() override { return rootTSO_.Get(); }
    bool CheckInit() const override { return static_cast<bool>(rootTSO_); }
    FloatPriorityNumeric& TimeScale() override;
    void SetTimeScale(std::optional<float> scale, int priority) override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { TimeScaleRemove(); }

protected:
    void ReleaseUpdate() final;
    void Clear() override;
    // Called each frame until the entity has ended. By default it makes the entity's picture visible and increases its age.
    virtual void Fly();
    // Called at the end of the lifetime. By default it ends the entity.
    virtual void OnTimeUp();

    void ShowArt();
    // Adds the frame's duration to the age, and calls `OnTimeUp` at the end of the lifetime.
    void GrowOlder();
    virtual float AgingRate() { return TimeScaleRate(); }
    float Age() const { return time_; }

    // Sets the velocity. If the entity is still inactive, the velocity is stored and applied on release.
    void Launch(Vec3 velocity);
    void TurnToVelocity();
    CustomGravityRigidbody* CustomBody() const;

private:
    Ref<ITimeScaleObj> rootTSO_;
    std::optional<Vec3> launchVelocity_;
    float time_ = 0;
    bool isEnd_ = true, setArt_ = false;
};

}  // namespace tallivar
