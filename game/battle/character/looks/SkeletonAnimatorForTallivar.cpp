/*
 * Draws a character's figure with a level of detail that follows its distance from the viewer and
 * the number of visible figures. Each `ShowFrame` lets the base class draw first, then checks the
 * visibility, and last refreshes the level of detail, which therefore works with the latest
 * visibility. The refresh writes its results into the update controller, which decides when
 * `ShowFrame` runs next, and into the interval of the visibility check. All figures share one
 * counter of visible figures, so each must take itself off again through `EndShowing`.
 */
#include "game/battle/character/looks/SkeletonAnimatorForTallivar.h"

#include <algorithm>
#include <limits>

#include "engine/animation/figures/Facing.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/looks/SkeletonUpdateController.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

struct VisibleFigures {
    int count = 0;
};

// Returns the squared distance from the living hero, or else from the camera.
float SquaredDistanceFromViewer(Vec3 position) {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (hero && !hero->IsDead()) return SquaredLength(hero->Position() - position);
    const Camera* camera = Camera::Main();
    // Without a hero and a camera, the infinite distance puts the figure into the far range.
    return camera ? SquaredLength(camera->GetObject().Position() - position) : std::numeric_limits<float>::infinity();
}

}  // namespace

void SkeletonAnimatorForTallivar::Describe(Fields<SkeletonAnimatorForTallivar>& f) {
    using Self = SkeletonAnimatorForTallivar;
    f.Base<StateFigure>();
    // With `useAdaptiveLod` and an update controller, `RefreshLod` overwrites this value with that
    // of the current distance range.
    f("visibilityCheckInterval", &Self::visibilityCheckInterval);
    f("useAdaptiveLod", &Self::useAdaptiveLod);
    f("lodRefreshInterval", &Self::lodRefreshInterval);
    f("lodNearDistance", &Self::lodNearDistance);
    f("lodMediumDistance", &Self::lodMediumDistance);
    f("lodNearReduceFrame", &Self::lodNearReduceFrame);
    f("lodMediumReduceFrame", &Self::lodMediumReduceFrame);
    f("lodFarReduceFrame", &Self::lodFarReduceFrame);
    f("lodNearMinDelta", &Self::lodNearMinDelta);
    f("lodMediumMinDelta", &Self::lodMediumMinDelta);
    f("lodFarMinDelta", &Self::lodFarMinDelta);
    f("lodNearVisibilityCheckInterval", &Self::lodNearVisibilityCheckInterval);
    f("lodMediumVisibilityCheckInterval", &Self::lodMediumVisibilityCheckInterval);
    f("lodFarVisibilityCheckInterval", &Self::lodFarVisibilityCheckInterval);
    f("crowdedVisibleCount", &Self::crowdedVisibleCount);
    f("denseVisibleCount", &Self::denseVisibleCount);
    f("crowdedExtraReduceFrame", &Self::crowdedExtraReduceFrame);
    f("denseExtraReduceFrame", &Self::denseExtraReduceFrame);
}
REGISTER(SkeletonAnimatorForTallivar);

int SkeletonAnimatorForTallivar::AdaptiveVisibleCount() { return The<VisibleFigures>().count; }

void SkeletonAnimatorForTallivar::OnEnabled() {
    StateFigure::OnEnabled();
    BeginShowing();
}

void SkeletonAnimatorForTallivar::OnDisabled() {
    StateFigure::OnDisabled();
    EndShowing();
}

void SkeletonAnimatorForTallivar::BeginShowing() {
    updateController_ = Get<SkeletonAnimatorUpdateController>();
    // `EndShowing` takes the figure off the counter but leaves `isVisible_` as it was. Without
    // this reset, a figure that is visible before and after would show no change at the next
    // check, and so would not be counted again.
    isVisible_ = false;
    checkedFacing_.reset();
    RefreshLod(true);
    // Must come after `RefreshLod`, which sets the timer to the full interval. The random start
    // keeps figures that appear together from refreshing in the same frame.
    lodTimer_ = The<CosmeticRandom>().Range(0.f, lodRefreshInterval);
}

void SkeletonAnimatorForTallivar::ShowAtOnce() {
    // An invisible figure's state machine doesn't pose it. The next visibility check sets `showing` again.
    if (auto* machine = Get<StateMachine>()) machine->showing = true;
    // Makes the next `ShowFrame` check the visibility whatever its timer says.
    checkedFacing_.reset();
    Update();
    MakeMesh();
}

void SkeletonAnimatorForTallivar::ShowFrame() {
    StateFigure::ShowFrame();
    const bool hasTurned = CheckVisibility();
    RefreshLod(hasTurned);
}

// Updates the visibility with `IsSeen`, which uses the frustum of `CameraCulling`. Returns whether the figure has turned since the last
// check.
bool SkeletonAnimatorForTallivar::CheckVisibility() {
    const float facing = FacingSign(GetObject().LocalRotation());
    // An empty `checkedFacing_` differs from any facing, so the first check after a reset counts
    // as a turn. A turn skips the wait here and also forces the refresh of the level of detail.
    const bool hasTurned = std::exchange(checkedFacing_, facing) != facing;
    visibilityCheckTimer_ -= Time::Delta();
    if (!hasTurned && visibilityCheckTimer_ > 0) return false;

    visibilityCheckTimer_ = visibilityCheckInterval;
    const bool isVisible = IsSeen();
    if (std::exchange(isVisible_, isVisible) != isVisible) {
        CountAsVisible(isVisible);
        onVisibleChange.Raise(isVisible);
    }
    return hasTurned;
}

void SkeletonAnimatorForTallivar::CountAsVisible(bool visible) {
    const bool counts = visible && useAdaptiveLod;
    // `isCounted_` remembers what this figure has added. Repeated calls change nothing, and a
    // figure is taken off correctly even if `useAdaptiveLod` was turned off in the meantime.
    if (std::exchange(isCounted_, counts) != counts) The<VisibleFigures>().count += counts ? 1 : -1;
}

void SkeletonAnimatorForTallivar::RefreshLod(bool force) {
    if (!useAdaptiveLod || !updateController_) return;
    lodTimer_ -= Time::Delta();
    if (!force && lodTimer_ > 0) return;
    lodTimer_ = lodRefreshInterval;

    const float squared = SquaredDistanceFromViewer(GetObject().Position());
    // Picks one of three values by distance, comparing squares to save the root. With the default
    // limits 7 and 13, a distance of 10 gives 100, which is above 49 but not above 169, so the
    // medium value is chosen.
    const auto byBand = [&](auto near, auto medium, auto far) {
        return squared <= lodNearDistance * lodNearDistance ? near : squared <= lodMediumDistance * lodMediumDistance ? medium : far;
    };
    // An invisible figure uses -1, which stays below both default limits, so it gets no extra
    // frames for the crowd.
    const int crowd = isVisible_ ? AdaptiveVisibleCount() : -1;
    // The dense limit is tested first, because a dense crowd has also reached the crowded limit.
    // With the defaults, a visible figure at medium distance among 40 skips 4 + 1 = 5 frames, and
    // among 80 it skips 4 + 2 = 6.
    const int extra = crowd >= denseVisibleCount ? denseExtraReduceFrame : crowd >= crowdedVisibleCount ? crowdedExtraReduceFrame : 0;

    SkeletonUpdateController& throttler = *updateController_;
    throttler.reduceFrame = std::max(byBand(lodNearReduceFrame, lodMediumReduceFrame, lodFarReduceFrame) + extra, 0);
    // At zero, `SkeletonUpdateController::OnLate` would find the time up in every frame, and
    // `reduceFrame` would have no effect.
    if (throttler.hasMinDelta) throttler.minDelta = std::max(byBand(lodNearMinDelta, lodMediumMinDelta, lodFarMinDelta), 0.01f);
    visibilityCheckInterval = byBand(lodNearVisibilityCheckInterval, lodMediumVisibilityCheckInterval, lodFarVisibilityCheckInterval);
}

}  // namespace tallivar
