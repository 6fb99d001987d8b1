/*
 * Works out which cameras have which visuals in view and tells the visuals whose state has
 * changed. Visuals register through Add and Remove, which keep each one's index in step with the
 * shared list. Look first marks everything unseen except hosted visuals, then lets Cull mark and
 * list what each camera sees, and calls TellChanges last, when all cameras have had their say.
 */
#include "engine/render/stage/Sightings.h"

#include "engine/core/Ears.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Visual.h"

namespace tallivar {
namespace {

// The six planes of a matrix, facing inwards. Each number of theirs has an array of its own, so that four are tested at a time.
class Frustum {
public:
    explicit Frustum(const Mat4& toClip) {
        const Mat4 rows = glm::transpose(toClip);
        for (int i = 0; i < 6; ++i) {
            // Even i gives the lower bound of an axis, odd i the upper one: i = 0 is x >= -w, i =
            // 1 is x <= w, and i = 4 and 5 do the same for z.
            const Vec4 plane = i % 2 == 0 ? rows[3] + rows[i / 2] : rows[3] - rows[i / 2];
            x_[i] = plane.x;
            y_[i] = plane.y;
            z_[i] = plane.z;
            w_[i] = plane.w;
        }
    }

    bool Touches(const Bounds& bounds) const {
        const Vec3 centre = bounds.Centre(), half = bounds.Size() * 0.5f;
        int passed = 0;
        for (int i = 0; i < lanes; ++i) {
            // The box is out only if its centre lies further behind a plane than the box reaches
            // towards it. For the plane -x + 5 and a box from x = 3 to 8, the distance is -0.5 and
            // the reach 2.5, so it passes. A box near a corner of the frustum may pass although it
            // is outside.
            const float distance = x_[i] * centre.x + y_[i] * centre.y + z_[i] * centre.z + w_[i];
            const float reach = std::abs(x_[i]) * half.x + std::abs(y_[i]) * half.y + std::abs(z_[i]) * half.z;
            passed += distance + reach >= 0;
        }
        return passed == lanes;
    }

private:
    static constexpr int lanes = 8;  // the last two are zero, and let everything pass

    float x_[lanes] = {}, y_[lanes] = {}, z_[lanes] = {}, w_[lanes] = {};
};

}  // namespace

FILL_PLACE(Cameras, [] {
    The<Sightings>().Look();
    // Follows Look, because onLook listeners may still move the main camera.
    if (const Camera* main = Camera::Main()) The<Ears>() = {main->GetObject().Position(), main->GetObject().Rotation()};
});

void Sightings::Add(Visual& visual) {
    visual.placeInSightings_ = static_cast<int>(visuals_.size());
    visuals_.push_back(&visual);
}

void Sightings::Remove(Visual& visual) {
    const int place = visual.placeInSightings_;
    // Moves the last visual into the gap and corrects its index. If the visual is itself the last,
    // this changes nothing before the pop.
    visuals_[place] = visuals_.back();
    visuals_[place]->placeInSightings_ = place;
    visuals_.pop_back();
    visual.inSight_ = false;
}

void Sightings::Look() {
    const std::span<Camera* const> cameras = Camera::All();
    cameraCount_ = cameras.size();
    if (cameras_.size() < cameraCount_) cameras_.resize(cameraCount_);
    for (size_t i = 0; i < cameraCount_; ++i) cameras_[i].camera = cameras[i];

    for (Visual* visual : visuals_) visual->inSight_ = visual->hosted_;
    for (OfCamera& sighting : std::span(cameras_.data(), cameraCount_)) {
        sighting.visuals.clear();
        // Raised before the frustum is built, so that changes to the camera count in this frame.
        // The listener may also destroy or disable the camera, hence the second check.
        if (Camera* camera = sighting.camera.Get()) camera->onLook.Raise(*camera);
        if (sighting.camera && sighting.camera->IsActiveAndEnabled()) Cull(sighting);
    }
    TellChanges();
}

void Sightings::Cull(OfCamera& sighting) {
    const Camera& camera = *sighting.camera;
    const Frustum frustum(camera.cullingMatrix.value_or(camera.View().toClip));
    for (Visual* visual : visuals_) {
        // The cheap tests come first, so bounds are only computed for visuals on the camera's
        // layers.
        if (visual->hosted_ || !camera.layerMask.Has(visual->GetObject().Layer()) || !frustum.Touches(visual->WorldBounds())) continue;
        // One camera is enough: a later camera that misses the visual doesn't reset this.
        visual->inSight_ = true;
        sighting.visuals.push_back(visual);
    }
}

void Sightings::TellChanges() {
    changed_.clear();
    for (Visual* visual : visuals_) {
        // A visual that stays in or out of sight isn't notified again.
        if (visual->inSight_ != visual->seen_) changed_.push_back(visual);
    }
    // What a watcher switches off meanwhile is out of sight by then.
    for (Visual* visual : changed_) visual->SetSeen(visual->inSight_);
}

}  // namespace tallivar
