// Clips that change the whole game while they last: colour, camera, input, time, and parts of the battle view.
#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/camera/VirtualCamera.h"
#include "engine/timeline/BaseTimelineBehaviour.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/battle/timeline/GameTimelineManager.h"
#include "game/battle/timeline/TimelineLooks.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/presentation/camera/CameraController.h"
#include "game/ui/battle/hud/KeshBattleParam.h"
#include "game/ui/components/motion/UIDisplay.h"

namespace tallivar {

// A clip that applies its progress, from 0 to 1. It finishes in the same way whether it ends or is skipped.
class ProgressClip : public BaseTimelineBehaviour {
public:
    static void Describe(Fields<ProgressClip>& f);

    // Not applied by this class, which hands the plain progress to `Apply`. Subclasses evaluate
    // the curve themselves if they want it.
    Curve curve = Curve::EaseInOut();

    // A subclass that overrides this must set its first state itself, after storing the values
    // from which it starts.
    void OnStart(const Playhead&) override { Apply(0); }
    // Clamped because the playhead's time may lie outside the clip.
    void OnUpdate(const Playhead& playhead) override { Apply(Clamp01(static_cast<float>(timelineClip.ProgressAt(playhead.time)))); }
    void OnEnd(const Playhead&) override {
        // An end without a start changes nothing. A skip has no such check, so it leaves the final
        // state behind even if the clip hadn't begun.
        if (IsStart()) Finish();
    }
    void OnSkip() override { Finish(); }

protected:
    virtual void Apply(float progress) = 0;
    // By default the last state stays in force after the clip. Subclasses override this to undo
    // their effect.
    virtual void Finish() { Apply(1); }
};

void ProgressClip::Describe(Fields<ProgressClip>& f) {
    f.Base<BaseTimelineBehaviour>();
    f("curve", &ProgressClip::curve);
}

// Moves the colour key evenly from `startValue` to `endValue` and leaves it there after the clip.
// The curve plays no part, which is why only the fields of `BaseTimelineBehaviour` are described
// as the base.
class BlackAndWhiteBehaviour final : public ProgressClip {
public:
    static void Describe(Fields<BlackAndWhiteBehaviour>& f);

    float startValue = neutralColourKey, endValue = 0;

private:
    void Apply(float progress) override { SetColourKey(Lerp(startValue, endValue, progress)); }
};

void BlackAndWhiteBehaviour::Describe(Fields<BlackAndWhiteBehaviour>& f) {
    f.Base<BaseTimelineBehaviour>();
    f("startValue", &BlackAndWhiteBehaviour::startValue);
    f("endValue", &BlackAndWhiteBehaviour::endValue);
}
REGISTER(BlackAndWhiteBehaviour);

// Shakes the camera in every frame.
class CameraImpulseBehaviour final : public BaseTimelineBehaviour {
public:
    static void Describe(Fields<CameraImpulseBehaviour>& f);

    Vec3 impulseVe{1};

    void OnStart(const Playhead&) override { CameraController::OpenImpulse(impulseVe); }
    // End and skip close the impulse in the same way. Without this the shaking opened in `OnStart`
    // would go on after the clip.
    void OnEnd(const Playhead&) override { OnSkip(); }
    void OnSkip() override { CameraController::CloseImpulse(); }
};

void CameraImpulseBehaviour::Describe(Fields<CameraImpulseBehaviour>& f) {
    f.Base<BaseTimelineBehaviour>();
    f("impulseVe", &CameraImpulseBehaviour::impulseVe);
}
REGISTER(CameraImpulseBehaviour);

// Moves the camera relative to its target. After a skip the camera always stays there.
class CameraOffsetBehaviour final : public ProgressClip {
public:
    static void Describe(Fields<CameraOffsetBehaviour>& f);

    Vec3 offsetValue;
    bool isEndKeep = false;

    void OnStart(const Playhead&) override {
        const VirtualCamera* live = CameraController::LiveCamera();
        // Starts from where the camera really is relative to its target, so the move begins
        // without a jump. The stored offset is used only if there is no live camera or it follows
        // nothing.
        startValue_ = live && live->follow ? live->GetObject().Position() - live->follow->Position() : CameraController::Offset();
        Apply(0);
    }
    void OnSkip() override { Apply(1); }

private:
    // With a start of (0, 4, -10) and an `offsetValue` of (0, 0, 4), a curve value of 0.5 gives
    // (0, 4, -8) and a value of 1 gives (0, 4, -6).
    void Apply(float progress) override { CameraController::SetOffset(startValue_ + offsetValue * curve.Evaluate(progress)); }
    // Runs only at a normal end, because `OnSkip` is overridden above. Without `isEndKeep` the
    // camera returns to the offset that it had at the start.
    void Finish() override { isEndKeep ? Apply(1) : CameraController::SetOffset(startValue_); }

    Vec3 startValue_;
};

void CameraOffsetBehaviour::Describe(Fields<CameraOffsetBehaviour>& f) {
    f.Base<ProgressClip>();
    f("offsetValue", &CameraOffsetBehaviour::offsetValue);
    f("isEndKeep", &CameraOffsetBehaviour::isEndKeep);
}
REGISTER(CameraOffsetBehaviour);

// The zoom after the clip: Hold keeps it, Revert restores the zoom of earlier clips, and Discard removes both.
enum class OnZoomEnd { Hold, Revert, Discard };
ENUM_NAMES(OnZoomEnd, Hold, Revert, Discard);

// Narrows the lens, starting from the zoom of earlier clips.
class CameraZoomBehaviour final : public ProgressClip {
public:
    static void Describe(Fields<CameraZoomBehaviour>& f);

    bool isPercent = false;
    float zoomValue = 0, othZoomValue = 0, zoomPercent = 0;  // in degrees; for an orthographic lens; as a fraction
    OnZoomEnd endType = OnZoomEnd::Hold;

    void OnStart(const Playhead&) override {
        const VirtualCamera* live = CameraController::LiveCamera();
        // Fixed at the start, so later changes of the field of view don't alter the zoom under
        // way. A `zoomPercent` of 0.25 at a field of view of 60 gives 15. `isPercent` wins over
        // the choice by lens type.
        amount_ = isPercent ? zoomPercent * CameraController::FOV() : live && live->IsOrthographic() ? othZoomValue : zoomValue;
        // Has to be read before `Apply(0)`, which already writes the timeline zoom.
        startZoom_ = TimelineZoom();
        Apply(0);
    }

private:
    // The amount is subtracted, so zooms of successive clips add up. From -5 with an amount of 15,
    // a curve value of 1 gives -20.
    void Apply(float progress) override { SetTimelineZoom(startZoom_ - amount_ * curve.Evaluate(progress)); }
    void Finish() override { endType == OnZoomEnd::Hold ? Apply(1) : SetTimelineZoom(endType == OnZoomEnd::Revert ? startZoom_ : 0); }

    float amount_ = 0, startZoom_ = 0;
};

void CameraZoomBehaviour::Describe(Fields<CameraZoomBehaviour>& f) {
    f.Base<ProgressClip>();
    f("isPercent", &CameraZoomBehaviour::isPercent);
    f("zoomValue", &CameraZoomBehaviour::zoomValue);
    f("othZoomValue", &CameraZoomBehaviour::othZoomValue);
    f("zoomPercent", &CameraZoomBehaviour::zoomPercent);
    f("endType", &CameraZoomBehaviour::endType);
}
REGISTER(CameraZoomBehaviour);

// Enables or disables the hero's input. After a skip it is always enabled.
class InputActiveBehaviour final : public BaseTimelineBehaviour {
public:
    static void Describe(Fields<InputActiveBehaviour>& f);

    bool active = false;

    void OnStart(const Playhead&) override {
        // The old state must be read before it is overwritten, as `OnEnd` puts it back.
        preActive_ = ReceiverBase::inputEnable();
        ReceiverBase::SetInputEnable(active);
    }
    void OnEnd(const Playhead&) override {
        // Without a start `preActive_` would still hold its initial true, and writing it could
        // enable input that something else had disabled.
        if (IsStart()) ReceiverBase::SetInputEnable(preActive_);
    }
    // Ignores `preActive_`, so input that was already disabled before the clip is enabled too.
    void OnSkip() override { ReceiverBase::SetInputEnable(true); }

private:
    bool preActive_ = true;
};

void InputActiveBehaviour::Describe(Fields<InputActiveBehaviour>& f) {
    f.Base<BaseTimelineBehaviour>();
    f("active", &InputActiveBehaviour::active);
}
REGISTER(InputActiveBehaviour);

// Uses the curve as a time scale: for certain tags, for the whole game, or else for the fight.
class TimeScaleBehaviour final : public ProgressClip {
public:
    static void Describe(Fields<TimeScaleBehaviour>& f);

    bool isCustom = false, useProjectTimeScale = false;
    TimeScaleTag timeScaleTag = TimeScaleTag::None;
    int priority = GameTimelineManager::TimelineTimeScalePriority;

private:
    void Apply(float progress) override { Cover(curve.Evaluate(progress)); }
    // Passes no value instead of a scale of 1, so the clip ends by giving up its entry and not by
    // setting a normal speed.
    void Finish() override { Cover(std::nullopt); }

    // Both the updates and the finish go through here, so the finish addresses the same tags and
    // priority that the updates set. These fields mustn't change while the clip runs, or the old
    // entry would stay. `isCustom` wins over `useProjectTimeScale`.
    void Cover(std::optional<float> scale) const {
        if (!isCustom && useProjectTimeScale) return TimeScaleManager::SetTimeScale(scale, priority);
        TimeScaleManager::SetTimeScale(isCustom ? timeScaleTag : TimeScaleManager::GameplayTags, scale, priority);
    }
};

void TimeScaleBehaviour::Describe(Fields<TimeScaleBehaviour>& f) {
    f.Base<ProgressClip>();
    f("isCustom", &TimeScaleBehaviour::isCustom);
    f("useProjectTimeScale", &TimeScaleBehaviour::useProjectTimeScale);
    f("timeScaleTag", &TimeScaleBehaviour::timeScaleTag);
    f("priority", &TimeScaleBehaviour::priority);
}
REGISTER(TimeScaleBehaviour);

// Starts one shake of the chosen parts that is as long as the clip. There is nothing to undo at
// the end, and a skip doesn't cut the shake short from here. Without a battle view the clip does
// nothing.
class OtherUIShakeBehaviour final : public BaseTimelineBehaviour {
public:
    static void Describe(Fields<OtherUIShakeBehaviour>& f);

    std::vector<ShakableUIType> otherUITypes;

    void OnStart(const Playhead&) override {
        if (KeshBattleParam* view = CurrentBattleViewParam()) view->UIShake(static_cast<float>(timelineClip.duration), otherUITypes);
    }
};

void OtherUIShakeBehaviour::Describe(Fields<OtherUIShakeBehaviour>& f) {
    f.Base<BaseTimelineBehaviour>();
    f("otherUITypes", &OtherUIShakeBehaviour::otherUITypes);
}
REGISTER(OtherUIShakeBehaviour);

// Uses the curve as the alpha of parts of the battle view. After the clip these parts are invisible.
class OtherUITwinkerBehaviour final : public ProgressClip {
public:
    static void Describe(Fields<OtherUITwinkerBehaviour>& f);

    std::vector<TwinklableUIType> uiTypes;

    // Sets zero directly, because `Apply(0)` would use the curve's first value, which need not be
    // 0.
    void OnStart(const Playhead&) override { Twinkle(0); }

private:
    void Apply(float progress) override { Twinkle(curve.Evaluate(progress)); }
    // The alpha is 0 here whatever the curve's last value is.
    void Finish() override { Twinkle(0); }

    void Twinkle(float alpha) const {
        // The view is fetched on every call and may be missing, for instance when the battle view
        // closes during the clip.
        if (KeshBattleParam* view = CurrentBattleViewParam()) view->TwinkleUI(alpha, uiTypes);
    }
};

void OtherUITwinkerBehaviour::Describe(Fields<OtherUITwinkerBehaviour>& f) {
    f.Base<ProgressClip>();
    f("uiTypes", &OtherUITwinkerBehaviour::uiTypes);
}
REGISTER(OtherUITwinkerBehaviour);

}  // namespace tallivar
