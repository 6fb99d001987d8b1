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

// The part of a character that controls its state machine, on the object of the model. It manages the speed of the animation, the
// character's own time, the freeze during a hit-stop and the colour flash.
class CustomAnimator : public ManagerBase, public ITimeScaleObj {
public:
    static constexpr Vec3 ShakeOffset{0.1f, 0, 0.1f};

    static void Describe(Fields<CustomAnimator>& f);

    Ref<SceneObject> meshTrans;  // object that shakes during a hit-stop; by default this one
    SceneObject& MeshTrans() const;
    StateMachine* Animator() const;
    SkeletonAnimatorForTallivar* SkeletonAnimatorTallivar() const;
    MaterialGhost* GetMaterialGhost() const;
    int currentAnimaTag = 0;  // unused

    // The character's own time scale, multiplied by that of all game objects. At 0 the state machine is disabled
    float TimeScaleRateNew() { return TimeScaleRate(); }
    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    FloatPriorityNumeric& TimeScale() override;
    void SetTimeScale(std::optional<float> scale, int priority) override;
    virtual void ClearTimeScale() { SetTimeScale(std::nullopt, 0); }
    Event<std::optional<float>> onTimeScaleChange;

    // The speed of the state machine is the time scale × `Speed` × `SpeedRate`
    float Speed() const { return speed_; }
    virtual void SetSpeed(float speed);
    // The animation speed without the time scale. A speed that is set during a hit-stop applies when the hit-stop ends.
    float NormalSpeed() const { return speed_; }
    void SetNormalSpeed(float speed);
    // The factor by which `AnimSpeedValue` changes the animation speed. It is 1 for a value of 0, and always between 0.5 and 2.
    float SpeedRate();
    FloatNumeric& AnimSpeedValue();

    // Freezes the animation for a hit-stop, and with `isShake` also shakes the model. Use `CharacterTotalExtra` to start one. Dead
    // characters don't freeze
    void SetFrozen(bool isShake);
    void FrozenRecovery();
    const std::optional<float>& TempSpeed() const { return tempSpeed_; }
    bool IsShake() const { return isShake_; }

    // Starts a colour flash, which replaces a running one. The duration is in frames of 1/64 s or in seconds. The curve maps progress to
    // strength; an empty one is linear. An intensity of 1 shows the drawing, 5 only the colour
    void ColorFrame(int frames, float intensity, Colour color, const Curve& curve = {});
    void ColorFrame(float seconds, float intensity, Colour color, const Curve& curve = {});
    void StopColorFrame();
    bool IsColor() const { return isColor_; }
    float baseIntensity = 0.1f;  // light intensity that a flash starts from if the material has none

    // Raised when the character starts to walk, while it walks, and when it stops
    Event<WalkStateBehaviour&, const StateInfo&> onMoveStart, onMoving, onMoveStop;
    void MoveStart(WalkStateBehaviour& walk, const StateInfo& state) { onMoveStart.Raise(walk, state); }
    void Moving(WalkStateBehaviour& walk, const StateInfo& state) { onMoving.Raise(walk, state); }
    void MoveStop(WalkStateBehaviour& walk, const StateInfo& state) { onMoveStop.Raise(walk, state); }

    // Moves the listeners of onMoveStart, onMoving and onMoveStop to the animator of the hero's other shape. That one then also uses the
    // time scale and `AnimSpeedValue` of this animator.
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

// A CustomAnimator for a character without a state machine, whose figure plays its own tracks.
class CustomAnimatorForAnimation final : public CustomAnimator {
public:
    Figure* Anima() const;
    void SetSpeed(float speed) override;
    void SetTimeScale(std::optional<float> scale, int priority) override;
};

}  // namespace tallivar
