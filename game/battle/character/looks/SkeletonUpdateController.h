#pragma once

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class Figure;
class WorldFigure;

// Drives the figure on its object in place of the engine, and only every few frames. Each has a random phase, so that the work of a
// crowd spreads over the frames. In between the last mesh stays on the screen.
class SkeletonUpdateController : public Component {
public:
    // After the late hooks that move or turn characters.
    static constexpr int order = 1000;

    static void Describe(Fields<SkeletonUpdateController>& f);

    int reduceFrame = 1;  // frames skipped between two updates
    // With this it updates earlier once so many seconds have gathered
    bool hasMinDelta = false;
    float minDelta = 0.04f;

    void OnCreated() override;
    void OnLate() override;

protected:
    // Poses the figure and makes its mesh.
    virtual void UpdateSkeleton() = 0;

    Ref<WorldFigure> skeleton_;

private:
    int currentFrame_ = 0;
    float currentDelta_ = 0;
};

// For a figure that a state machine poses. The machine keeps the time; this only decides when it is shown.
class SkeletonAnimatorUpdateController final : public SkeletonUpdateController {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateSkeleton() override;
};

// For a figure that plays its own tracks, on the time of the nearest time-scaled object above it.
class SkeletonAnimationUpdateController final : public SkeletonUpdateController, public ITimeScaleObj {
public:
    float GetDeltaTime(float time) { return time * TimeScaleRate(); }
    // For editors: shows what track 0 plays at this share of its length.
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
