#pragma once

#include <optional>

#include "engine/animation/figures/StateFigure.h"

namespace tallivar {

class SkeletonAnimatorUpdateController;

// A character's figure. It knows whether it is in the picture, and tells its throttler to skip more frames the farther it stands from the
// hero and the more figures are visible.
class SkeletonAnimatorForTallivar final : public StateFigure {
public:
    static void Describe(Fields<SkeletonAnimatorForTallivar>& f);

    // The level of detail: three bands by distance, each with its skipped frames, time threshold and seconds between visibility checks
    bool useAdaptiveLod = false;
    float lodRefreshInterval = 0.2f;
    float lodNearDistance = 7, lodMediumDistance = 13;
    int lodNearReduceFrame = 2, lodMediumReduceFrame = 4, lodFarReduceFrame = 6;
    float lodNearMinDelta = 0.04f, lodMediumMinDelta = 0.066f, lodFarMinDelta = 0.1f;
    float lodNearVisibilityCheckInterval = 0.05f, lodMediumVisibilityCheckInterval = 0.08f, lodFarVisibilityCheckInterval = 0.12f;
    // From so many visible figures on, it skips so many frames more
    int crowdedVisibleCount = 35, denseVisibleCount = 70;
    int crowdedExtraReduceFrame = 1, denseExtraReduceFrame = 2;
    // How many with a level of detail are visible.
    static int AdaptiveVisibleCount();

    // As of the last check
    bool IsVisible() const { return isVisible_; }
    Event<bool> onVisibleChange;
    float visibilityCheckInterval = 0;

    // Poses it and makes its mesh now, whatever the throttler would skip and wherever it stands.
    void ShowAtOnce();
    void ShowFrame() override;

    // What being enabled and disabled means to it. A throttler, which keeps it switched off, calls these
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
