#pragma once

#include <optional>

#include "engine/animation/figures/StateFigure.h"

namespace tallivar {

class SkeletonAnimatorUpdateController;

// A character's figure with a level of detail. The farther the figure is from the hero, and the more figures are visible, the more frames
// its `SkeletonUpdateController` skips.
class SkeletonAnimatorForTallivar final : public StateFigure {
public:
    static void Describe(Fields<SkeletonAnimatorForTallivar>& f);

    // The level of detail. Each of the three distance ranges has a number of skipped frames, a minimum update interval, and the seconds
    // between visibility checks
    bool useAdaptiveLod = false;
    float lodRefreshInterval = 0.2f;
    float lodNearDistance = 7, lodMediumDistance = 13;
    int lodNearReduceFrame = 2, lodMediumReduceFrame = 4, lodFarReduceFrame = 6;
    float lodNearMinDelta = 0.04f, lodMediumMinDelta = 0.066f, lodFarMinDelta = 0.1f;
    float lodNearVisibilityCheckInterval = 0.05f, lodMediumVisibilityCheckInterval = 0.08f, lodFarVisibilityCheckInterval = 0.12f;
    // If at least this many figures are visible, each figure skips additional frames between two updates
    int crowdedVisibleCount = 35, denseVisibleCount = 70;
    int crowdedExtraReduceFrame = 1, denseExtraReduceFrame = 2;
    // The number of visible figures with `useAdaptiveLod`.
    static int AdaptiveVisibleCount();

    // Whether a camera could see the figure at the latest check
    bool IsVisible() const { return isVisible_; }
    Event<bool> onVisibleChange;
    float visibilityCheckInterval = 0;

    // Applies the animation to the figure's bones and rebuilds its mesh at once, even if it is invisible or this frame would be skipped.
    void ShowAtOnce();
    void ShowFrame() override;

    // Called when the figure is enabled and disabled. If a `SkeletonUpdateController` updates the figure instead of the engine, it keeps
    // the figure disabled, and so calls these itself
    void BeginShowing();
    void EndShowing() { CountAsVisible(false); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool CheckVisibility();
    void CountAsVisible(bool visible);
    void RefreshLod(bool force);

    Ref<SkeletonAnimatorUpdateController> updateController_;
    std::optional<float> checkedFacing_;
    float visibilityCheckTimer_ = 0, lodTimer_ = 0;
    bool isVisible_ = false, isCounted_ = false;
};

}  // namespace tallivar
