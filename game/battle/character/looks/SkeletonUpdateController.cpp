/*
 * Takes over the updates of a figure from the engine and spaces them out. `OnCreated` disables the
 * figure, `OnLate` counts frames and, if wanted, time, and `UpdateSkeleton` of the derived class
 * then does the work. The controller for state machines only draws, while the one for tracks also
 * measures the time since its last update and passes it on, scaled. A small editor component sets
 * the frame count or the update mode for a whole group.
 */
#include "game/battle/character/looks/SkeletonUpdateController.h"

#include "engine/animation/figures/Figure.h"
#include "engine/animation/figures/FigureAnimation.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/SkeletonAnimatorForTallivar.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// For editors: applies a setting to all update controllers and characters at and below its object.
class SkeletonInEditorSetting final : public Component {
public:
    static void Describe(Fields<SkeletonInEditorSetting>& f) {
        f("reduceFrame", &SkeletonInEditorSetting::reduceFrame);
        f("updateMode", &SkeletonInEditorSetting::updateMode);
        f.Operation("SetFrame", &SkeletonInEditorSetting::SetFrame);
        f.Operation("SetAnimatorUpdate", &SkeletonInEditorSetting::SetAnimatorUpdate);
    }

    int reduceFrame = 3;
    MachineClock updateMode = MachineClock::Frame;

    // A figure with `useAdaptiveLod` replaces this value at its next refresh of the level of
    // detail.
    void SetFrame() {
        for (auto* throttler : GetObject().AllInChildren<SkeletonUpdateController>()) throttler->reduceFrame = reduceFrame;
    }
    void SetAnimatorUpdate() {
        for (auto* total : GetObject().AllInChildren<CharacterTotalController>()) total->totalUpdateMode = updateMode;
    }
};
REGISTER(SkeletonInEditorSetting);

}  // namespace

void SkeletonUpdateController::Describe(Fields<SkeletonUpdateController>& f) {
    f("reduceFrame", &SkeletonUpdateController::reduceFrame);
    f("hasMinDelta", &SkeletonUpdateController::hasMinDelta);
    f("minDelta", &SkeletonUpdateController::minDelta);
}
REGISTER(SkeletonAnimatorUpdateController);
REGISTER(SkeletonAnimationUpdateController);

void SkeletonUpdateController::OnCreated() {
    skeleton_ = Need<WorldFigure>();
    skeleton_->SetEnabled(false);
    // The nearer the count starts to `reduceFrame`, the sooner the first update comes.
    currentFrame_ = The<CosmeticRandom>().Range(0, reduceFrame + 1);
}

void SkeletonUpdateController::OnLate() {
    if (hasMinDelta) currentDelta_ += Time::Delta();
    // The time limit keeps figures smooth at low frame rates. With a `minDelta` of 0.04 and frames
    // of 0.07 s, the time is up in each frame, whatever `reduceFrame` says.
    const bool isTimeUp = hasMinDelta && currentDelta_ >= minDelta;
    // With a `reduceFrame` of 2, the count goes from 0 to 1 and 2 in two skipped frames, and the
    // third frame updates the figure. At 0 or less, no frame is skipped.
    if (currentFrame_ < reduceFrame && !isTimeUp) {
        ++currentFrame_;
        return;
    }
    currentFrame_ = 0;
    if (hasMinDelta) currentDelta_ -= minDelta;
    UpdateSkeleton();
}

// ---- Figures with a state machine, and figures with their own tracks

void SkeletonAnimatorUpdateController::OnEnabled() {
    // A figure of another type has no level of detail to restart, so nothing happens.
    if (const auto figure = skeleton_.As<SkeletonAnimatorForTallivar>()) figure->BeginShowing();
}

void SkeletonAnimatorUpdateController::OnDisabled() {
    if (const auto figure = skeleton_.As<SkeletonAnimatorForTallivar>()) figure->EndShowing();
}

void SkeletonAnimatorUpdateController::UpdateSkeleton() { skeleton_->ShowFrame(); }

void SkeletonAnimationUpdateController::SetTimeScale(std::optional<float> scale, int priority) {
    // With a time-scaled object above, `TimeScale` returns that object's value, so a scale for
    // this figure alone is ignored.
    if (!rootTSO_) ITimeScaleObj::SetTimeScale(scale, priority);
}

// Restarts the time, so that the time while disabled isn't played.
void SkeletonAnimationUpdateController::OnEnabled() {
    // The search starts at the parent, because this controller is an `ITimeScaleObj` itself. The
    // result must be stored before `TimeScaleInit`, as `RootTSO` and `CheckInit` answer from it.
    const SceneObject* parent = GetObject().Parent();
    rootTSO_ = parent ? parent->InParents<ITimeScaleObj>() : nullptr;
    TimeScaleInit();
    currentTime_ = Time::Now();
    skeleton_->GetPuppet().Rest();
    skeleton_->MakeMesh();
}

void SkeletonAnimationUpdateController::UpdateSkeleton() {
    // The time covers the skipped frames too, so skipping doesn't slow the animation. Three frames
    // of 0.02 s give 0.06 s, which a time scale of 0.5 turns into 0.03 s.
    const auto elapsed = static_cast<float>(Time::Now() - std::exchange(currentTime_, Time::Now()));
    Need<Figure>().Update(GetDeltaTime(elapsed));
    skeleton_->ShowFrame();
}

void SkeletonAnimationUpdateController::PreviewAnima(float previewTime) {
    Figure& figure = Need<Figure>();
    // 0 is the start of the track's part and 1 its end. For a part from 2 s to 4 s, 0.5 shows the
    // figure at 3 s.
    if (TrackEntry* entry = figure.GetTracks().Current(0)) entry->SetTime(Lerp(entry->PartStart(), entry->PartEnd(), previewTime));
    // Applies the new track time without advancing it.
    figure.Update(0);
    figure.MakeMesh();
}

}  // namespace tallivar
