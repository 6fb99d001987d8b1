#pragma once

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class Figure;
class WorldFigure;

// Updates the figure on its object, instead of the engine, and only every few frames. In the frames between, the last mesh is shown. Each
// controller starts at a random frame, which spreads the work for many figures.
class SkeletonUpdateController : public Component {
public:
    // The update order. At 1000, figures are updated after all components that move or turn characters.
    static constexpr int order = 1000;

    static void Describe(Fields<SkeletonUpdateController>& f);

    int reduceFrame = 1;  // number of frames that are skipped between two updates
    // If true, an update doesn't wait for `reduceFrame` frames once `minDelta` seconds have passed since the last one
    bool hasMinDelta = false;
    float minDelta = 0.04f;

    void OnCreated() override;
    void OnLate() override;

protected:
    // Applies the animation to the figure's bones, and rebuilds its mesh.
    virtual void UpdateSkeleton() = 0;

    Ref<WorldFigure> skeleton_;

private:
    int currentFrame_ = 0;
    float currentDelta_ = 0;
};

// An update controller for figures with a state machine. The machine advances the animation, and the controller only decides when the
// figure is drawn anew.
class SkeletonAnimatorUpdateController final : public SkeletonUpdateController {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateSkeleton() override;
};

// An update controller for figures that play their own tracks. Their time is that of the nearest time-scaled object above.
class SkeletonAnimationUpdateController final : public SkeletonUpdateController, public ITimeScaleObj {
public:
    float GetDeltaTime(float time) { return time * TimeScaleRate(); }
    // Shows the figure as it is at this fraction of its first animation track.
    void PreviewAnima(float previewTime);

    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    ITimeScaleObj* RootTSO() override { return rootTSO_.Get(); }
    FloatPriorityNumeric& TimeScale() override { return rootTSO_ ? rootTSO_->TimeScale() : ITimeScaleObj::TimeScale(); }
    void SetTimeScale(std::optional<float> scale, int priority) override;
    bool CheckInit() const override { return static_cast<bool>(rootTSO_); }

    void OnEnabled() override;
    void OnDisabled() override { TimeScaleRemove(); }

private:
    void UpdateSkeleton() override;

    Ref<ITimeScaleObj> rootTSO_;
    double currentTime_ = 0;
};

}  // namespace tallivar
