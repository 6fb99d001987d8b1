/*
 * Turns the progress of a figure's animation into camera shakes, camera switches and changes of
 * the time scale. `SkeletonWindows` asks `TrackProgress::Beside` for the progress in each frame
 * and calls the hooks that the three components override. `Enter` and the first `Stay` come in the
 * same frame, while the window after a left one can begin in the next frame at the earliest. The
 * hooks get a copy of the window made on entry, so `Leave` undoes things with the same values even
 * if the list has changed meanwhile.
 */
#include "game/spare/presentation/figures/SkeletonWindows.h"

#include "engine/animation/figures/Figure.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/camera/ShakeSource.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/presentation/camera/CameraController.h"
#include "game/presentation/screen/GlobalVolume.h"
#include "game/state/settings/UserData.h"

namespace tallivar {

// Returns nothing without a figure or an entry on track 0, which makes `SkeletonWindows` leave its
// current window.
std::optional<TrackProgress> TrackProgress::Beside(const Component& component) {
    Figure* figure = component.Get<Figure>();
    const TrackEntry* entry = figure ? figure->GetTracks().Current(0) : nullptr;
    if (!entry) return std::nullopt;
    const float length = entry->PartEnd() - entry->PartStart();
    // The time counts from the start of the played part: 0.5 s into a part from 1 s to 3 s is a
    // share of 0.25. As the share stays at 1 after the end, a window that contains 1 isn't left by
    // further loops.
    return TrackProgress{InverseLerp(0, length, entry->Time()), length};
}

namespace {

// ---- Shakes

struct ImpulseCameraInfo {
    static void Describe(Fields<ImpulseCameraInfo>& f) {
        f("range", &ImpulseCameraInfo::range);
        f("impulseVelocity", &ImpulseCameraInfo::impulseVelocity);
        f("hasMotionBlur", &ImpulseCameraInfo::hasMotionBlur);
        f("motionBlurDuration", &ImpulseCameraInfo::motionBlurDuration);
        f("motionBlur", &ImpulseCameraInfo::motionBlur);
    }

    // In shares of the animation, not in seconds.
    ValidRange range;
    Vec3 impulseVelocity;
    bool hasMotionBlur = false;
    float motionBlurDuration = 0;
    MotionBlur::Settings motionBlur;
};

// Shakes the camera for the duration of the window, unless the player has switched shaking off.
class ImpulseCameraSkeletonAnimation final : public SkeletonWindows<ImpulseCameraInfo> {
public:
    static void Describe(Fields<ImpulseCameraSkeletonAnimation>& f) {
        f("impulseSource", &ImpulseCameraSkeletonAnimation::impulseSource);
        f("impulseCameraInfos", &ImpulseCameraSkeletonAnimation::windows);
    }

    Ref<ShakeSource> impulseSource;

private:
    void Enter(const ImpulseCameraInfo& window, float animationLength) override {
        // The setting also turns off the motion blur of the window, not only the shake.
        if (!Visitor::UserData()->GetCameraImpulse()) return;
        // Doesn't depend on `impulseSource`, so a window can blur the picture without shaking it.
        if (window.hasMotionBlur) GlobalVolume::OpenVolume<MotionBlur>(window.motionBlurDuration, window.motionBlur);
        // The shake gets its whole duration at the start: a window from 0.25 to 0.75 in an
        // animation of 2 s shakes for 1 s. There is no `Leave` here, so leaving the window early
        // doesn't cut it short.
        if (impulseSource)
            impulseSource->ShakeFor(animationLength * (window.range.validEnd - window.range.validStart), window.impulseVelocity);
    }
};
REGISTER(ImpulseCameraSkeletonAnimation);

// ---- Cameras

struct FigureCameraWindow {
    static void Describe(Fields<FigureCameraWindow>& f) {
        f("range", &FigureCameraWindow::range);
        f("camera", &FigureCameraWindow::camera);
        f("enterTime", &FigureCameraWindow::enterTime);
        f("exitTime", &FigureCameraWindow::exitTime);
    }

    ValidRange range;
    Ref<VirtualCamera> camera;
    float enterTime = 0.1f, exitTime = 0.1f;
};

// Raises the priority of a window's camera on entry and lowers it on leaving. The camera's own
// priority isn't remembered: it is 20 within the window and -20 after it, whatever it was before.
class SwitchCameraSkeletonAnimation final : public SkeletonWindows<FigureCameraWindow> {
public:
    static void Describe(Fields<SwitchCameraSkeletonAnimation>& f) { f("validRangeCameras", &SwitchCameraSkeletonAnimation::windows); }

private:
    static constexpr int raisedPriority = 20;

    void Enter(const FigureCameraWindow& window, float) override { Switch(window, window.enterTime, raisedPriority); }
    void Leave(const FigureCameraWindow& window) override { Switch(window, window.exitTime, -raisedPriority); }

    static void Switch(const FigureCameraWindow& window, float blendTime, int priority) {
        // Set before the priority, so that the new blend time is already in place when the change
        // of priority can cause a switch. It is set even if the window has no camera.
        CameraController::SetBlendTime(blendTime);
        if (window.camera) window.camera->priority = priority;
    }
};
REGISTER(SwitchCameraSkeletonAnimation);

// ---- Time

struct FigureTimeScaleWindow {
    static void Describe(Fields<FigureTimeScaleWindow>& f) {
        f("range", &FigureTimeScaleWindow::range);
        f("isCustom", &FigureTimeScaleWindow::isCustom);
        f("useProjectTimeScale", &FigureTimeScaleWindow::useProjectTimeScale);
        f("timeScaleTag", &FigureTimeScaleWindow::timeScaleTag);
        f("timeScaleCurve", &FigureTimeScaleWindow::timeScaleCurve);
        f("priority", &FigureTimeScaleWindow::priority);
    }

    // Sets the scale, or withdraws it if `scale` is empty. `isCustom` takes precedence over
    // `useProjectTimeScale`, and the tag is only used with the former. Both calls must take the
    // same branch with the same priority, which the copied window ensures.
    void Cover(std::optional<float> scale) const {
        if (isCustom) return TimeScaleManager::SetTimeScale(timeScaleTag, scale, priority);
        if (useProjectTimeScale) return TimeScaleManager::SetTimeScale(scale, priority);
        TimeScaleManager::SetGameplayTimeScale(scale, priority);
    }

    ValidRange range;
    bool isCustom = false, useProjectTimeScale = false;
    TimeScaleTag timeScaleTag = TimeScaleTag::None;
    Curve timeScaleCurve = Curve::Constant(1);
    int priority = 0;
};

// Applies a curve to the time scale in each frame of a window and withdraws the scale on leaving,
// which includes the component being disabled.
class TimeScaleSkeletonAnimation final : public SkeletonWindows<FigureTimeScaleWindow> {
public:
    static void Describe(Fields<TimeScaleSkeletonAnimation>& f) { f("timeScalesCmd", &TimeScaleSkeletonAnimation::windows); }

private:
    // The curve spans the window, not the animation: for a window from 0.2 to 0.6, its point 0 is
    // reached at a share of 0.2 and its point 1 at 0.6.
    void Stay(const FigureTimeScaleWindow& window, float progress) override { window.Cover(window.timeScaleCurve.Evaluate(progress)); }
    void Leave(const FigureTimeScaleWindow& window) override { window.Cover(std::nullopt); }
};
REGISTER(TimeScaleSkeletonAnimation);

}  // namespace
}  // namespace tallivar
