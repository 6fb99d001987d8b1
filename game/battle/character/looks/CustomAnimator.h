#pragma once

#include <optional>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class Figure;
class MaterialGhost;
class SkeletonAnimatorForTallivar;
class StateMachine;
class WalkStateBehaviour;
struct StateInfo;

// Stands on a character's model: the game reaches the state machine through it. It owns the animation's speed, the character's own time,
// the freeze of a hit-stop and the colour flash.
class CustomAnimator : public ManagerBase, public ITimeScaleObj {
public:
    static constexpr Vec3 ShakeOffset{0.1f, 0, 0.1f};

    static void Describe(Fields<CustomAnimator>& f);

    Ref<SceneObject> meshTrans;  // what shakes; this object unless it is set
    SceneObject& MeshTrans() const;
    StateMachine* Animator() const;
    SkeletonAnimatorForTallivar* SkeletonAnimatorTallivar() const;
    MaterialGhost* GetMaterialGhost() const;
    int currentAnimaTag = 0;  // free for state behaviours

    // The character's own time: its covers times those of the tag `GameObj`. At the rate 0 the machine is switched off
    float TimeScaleRateNew() { return TimeScaleRate(); }
    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    FloatPriorityNumeric& TimeScale() override;
    void SetTimeScale(std::optional<float> scale, int priority) override;
    virtual void ClearTimeScale() { SetTimeScale(std::nullopt, 0); }
    Event<std::optional<float>> onTimeScaleChange;

    // The machine runs at the time rate × `Speed` × `SpeedRate`
    float Speed() const { return speed_; }
    virtual void SetSpeed(float speed);
    // For state behaviours: during a freeze the new speed waits for its end.
    float NormalSpeed() const { return speed_; }
    void SetNormalSpeed(float speed);
    // Between 0.5 and 2, and 1 where `AnimSpeedValue` is 0.
    float SpeedRate();
    FloatNumeric& AnimSpeedValue();

    // The hit-stop; start one through `CharacterTotalExtra`. The dead don't freeze
    void SetFrozen(bool isShake);
    void FrozenRecovery();
    const std::optional<float>& TempSpeed() const { return tempSpeed_; }
    bool IsShake() const { return isShake_; }

    // A flash, in frames of 1/64 s or in seconds, replacing a running one. The curve turns progress into strength, and is linear if it is
    // empty. Intensity 1 is the drawing, 5 the flat colour
    void ColorFrame(int frames, float intensity, Colour color, const Curve& curve = {});
    void ColorFrame(float seconds, float intensity, Colour color, const Curve& curve = {});
    void StopColorFrame();
    bool IsColor() const { return isColor_; }
    float baseIntensity = 0.1f;  // for shaders without a light value

    // The phases of a walk, raised by the walk states
    Event<WalkStateBehaviour&, const StateInfo&> onMoveStart, onMoving, onMoveStop;
    void MoveStart(WalkStateBehaviour& walk, const StateInfo& state) { onMoveStart.Raise(walk, state); }
    void Moving(WalkStateBehaviour& walk, const StateInfo& state) { onMoving.Raise(walk, state); }
    void MoveStop(WalkStateBehaviour& walk, const StateInfo& state) { onMoveStop.Raise(walk, state); }

    // From now on the animator of another shape shares this one's numerics, and has its events.
    void TransValueToShape(CustomAnimator& other);

    using ManagerBase::Init;
    void Init() override;
    void OnEnabled() override;
    void OnDisabled() override { TimeScaleRemove(); }
    void OnFrame() override;
    void OnLate() override;

protected:
    float speed_ = 1;

private:
    void SetAnimatorCullMode(bool visible);
    void ShowFlash();
    void ClearFlash();
    CustomAnimator& NumericsOwner() { return numericsOwner_ ? *numericsOwner_ : *this; }

    mutable Ref<StateMachine> animator_;
    mutable Ref<MaterialGhost> materialGhost_;
    Ref<SkeletonAnimatorForTallivar> skeletonTallivar_;
    Ref<CustomAnimator> numericsOwner_;
    FloatNumeric animSpeedValue_;

    std::optional<float> tempSpeed_;
    bool isShake_ = false;
    float shakeTime_ = 0;

    bool isColor_ = false;
    float colorTime_ = 0, colorTotalTime_ = 0, intensity_ = 5;
    Colour color_;
    Curve lerpCurve_;
};

// The same for a character whose figure plays its own tracks, without a state machine.
class CustomAnimatorForAnimation final : public CustomAnimator {
public:
    Figure* Anima() const;
    void SetSpeed(float speed) override;
    void SetTimeScale(std::optional<float> scale, int priority) override;
};

}  // namespace tallivar
