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

// A skill entity that moves on a motor, and whose lifetime slows down with the game's objects.
class FlyingPropSkillEntity : public SkillEntityBase, public ITimeScaleObj {
public:
    static void Describe(Fields<FlyingPropSkillEntity>& f);

    Ref<GravityMotor> motor;  // the one beside it, unless another is named; kinds that lie still have none
    GravityMotor* Motor() const { return motor.Get(); }
    FloatNumeric dieTime{1};
    FloatNumeric speed;
    bool rotation = true;  // it points the way it flies
    bool onDisappearFallDown = false;

    // Places it, and sends it along the point's right or along that direction
    void SetTrans(SceneObject& point) override;
    virtual void SetTrans(SceneObject& point, Vec3 direction);

    void ReleaseEnter() override;
    // Raises no `onReleaseEnd`.
    void ReleaseEnd() override;
    // Starts or stops its clock and its volumes.
    virtual void SwitchStatus(bool isOn);
    void Disappear() { RecoverAsset(); }
    void RefreshTime() { time_ = 0; }
    // It falls from now on.
    void OnDisapper();

    // Below another time-scaled object it follows that one's time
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
    // One frame, while it hasn't ended. By default it shows its art and ages.
    virtual void Fly();
    // By default it ends.
    virtual void OnTimeUp();

    void ShowArt();
    // Adds this frame to its age, and calls `OnTimeUp` at the end of its life.
    void GrowOlder();
    virtual float AgingRate() { return TimeScaleRate(); }
    float Age() const { return time_; }

    // A hidden body keeps no velocity, so this one is held until the release.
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
