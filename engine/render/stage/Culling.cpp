/*
 * Tests the boxes of all listed visuals against each camera's view volume and reports what came
 * into or went out of sight. Add and Remove maintain the list, in which each visual knows its own
 * place. Look resets inSight_, fills one list per camera through Cull and ends with TellChanges,
 * which compares inSight_ with seen_.
 */
#include "engine/render/stage/Culling.h"

#include "engine/core/Simd.h"
#include "engine/core/SoundListener.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Visual.h"

namespace tallivar {
namespace {

// The six planes of a view frustum, facing inwards.
class Frustum {
public:
    // A point is inside if -w <= x, y, z <= w in clip space, so each axis gives two planes: row 3
    // plus and row 3 minus the axis's row. The z planes fill lanes 0 and 1 of ends_. Lanes 2 and 3
    // stay zero, so they yield 0 and pass.
    explicit Frustum(const Mat4& toClip) {
        const Mat4 rows = glm::transpose(toClip);
        for (int i = 0; i < 6; ++i) (i < 4 ? sides_ : ends_).Set(i % 4, i % 2 == 0 ? rows[3] + rows[i / 2] : rows[3] - rows[i / 2]);
    }

    bool Touches(const Bounds& bounds) const { return AllTrue((sides_.Deepest(bounds) >= 0) & (ends_.Deepest(bounds) >= 0)); }

private:
    // Four planes that are tested at once. Unset planes let everything pass.
    struct Planes {
        void Set(int lane, Vec4 plane) {
            // A negative factor is largest at the box's minimum, any other at its maximum. For the
            // plane -x + 5, a box from x = 3 to 8 yields -3 + 5 = 2 and touches; one from 6 to 8
            // yields -1 and is out.
            for (int axis = 0; axis < 3; ++axis) (plane[axis] < 0 ? towardsMin : towardsMax)[axis][lane] = plane[axis];
            offset[lane] = plane.w;
        }
        // For each plane, how far inside it the box's innermost corner is.
        FourFloats Deepest(const Bounds& box) const {
            return (towardsMin[0] * box.min.x + towardsMax[0] * box.max.x) + (towardsMin[1] * box.min.y + towardsMax[1] * box.max.y) +
                   (towardsMin[2] * box.min.z + towardsMax[2] * box.max.z + offset);
        }

        FourFloats towardsMin[3] = {}, towardsMax[3] = {}, offset = {};
    };

    Planes sides_, ends_;
};

}  // namespace

FILL_PLACE(Cameras, [] {
    The<Culling>().Look();
    // Runs after Look, so that it includes what onLook listeners do to the main camera. Without a
    // main camera the listener stays where it was.
    if (const Camera* main = Camera::Main()) The<SoundListener>() = {main->GetObject().Position(), main->GetObject().Rotation()};
});

void Culling::Add(Visual& visual) {
    visual.placeInCulling_ = static_cast<int>(visuals_.size());
    visuals_.push_back(&visual);
}

// The last visual fills the gap, so removal takes constant time but changes the order: A B C D
// without B becomes A D C. The visual must be in the list.
void Culling::Remove(Visual& visual) {
    const int place = visual.placeInCulling_;
    visuals_[place] = visuals_.back();
    visuals_[place]->placeInCulling_ = place;
    visuals_.pop_back();
    visual.inSight_ = false;
}

void Culling::Look() {
    const std::span<Camera* const> cameras = Camera::All();
    cameraCount_ = cameras.size();
    if (cameras_.size() < cameraCount_) cameras_.resize(cameraCount_);
    // Copied into Refs first, because an onLook listener may destroy cameras or change their
    // number.
    for (size_t i = 0; i < cameraCount_; ++i) cameras_[i].camera = cameras[i];

    // Hosted visuals count as in sight without a test, and Cull leaves them out of the cameras'
    // lists.
    for (Visual* visual : visuals_) visual->inSight_ = visual->hosted_;
    for (OfCamera& culled : std::span(cameras_.data(), cameraCount_)) {
        culled.visuals.clear();
        if (Camera* camera = culled.camera.Get()) camera->onLook.Raise(*camera);
        if (culled.camera && culled.camera->IsActiveAndEnabled()) Cull(culled);
    }
    TellChanges();
}

void Culling::Cull(OfCamera& culled) {
    const Camera& camera = *culled.camera;
    const auto isOnItsLayers = [mask = camera.layerMask](const Visual* visual) {
        return !visual->hosted_ && mask.Has(visual->GetObject().Layer());
    };
    // If no visual is on the camera's layers, the frustum isn't even built.
    const auto first = std::ranges::find_if(visuals_, isOnItsLayers);
    if (first == visuals_.end()) return;

    const Frustum frustum(camera.cullingMatrix ? *camera.cullingMatrix : camera.View().toClip);
    for (Visual* visual : std::span(first, visuals_.end())) {
        if (!isOnItsLayers(visual) || !frustum.Touches(visual->WorldBounds())) continue;
        visual->inSight_ = true;
        culled.visuals.push_back(visual);
    }
}

void Culling::TellChanges() {
    // Collected before anyone is told, because a listener may add or remove visuals and so change
    // visuals_ during the loop.
    changed_.clear();
    for (Visual* visual : visuals_) {
        if (visual->inSight_ != visual->seen_) changed_.push_back(visual);
    }
    // If a listener disables the visual meanwhile, it is no longer in sight by then.
    for (Visual* visual : changed_) visual->SetSeen(visual->inSight_);
}

}  // namespace tallivar
