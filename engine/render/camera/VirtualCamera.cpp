/*
 * Moves virtual cameras after their targets and provides poses that can be mixed. Enabling one
 * puts it on the roster that the CameraBrain chooses from, and the brain then calls Follow or
 * Snap. Damping starts from the object's current position, so the only extra state is whether the
 * camera has followed since it was enabled or snapped.
 */
#include "engine/render/camera/VirtualCamera.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "engine/render/Camera.h"

namespace tallivar {
namespace {

// The fraction of the distance to catch up, independent of the frame rate.
float ShareMadeUp(float damping, float seconds) { return damping > 0 ? 1 - std::pow(0.01f, seconds / damping) : 1; }

}  // namespace

CameraPose CameraPose::Towards(const CameraPose& other, float share) const {
    if (share >= 1) return other;
    return {Lerp(position, other.position, share), glm::slerp(rotation, other.rotation, Clamp01(share)), lens.Towards(other.lens, share)};
}

void VirtualCamera::Describe(Fields<VirtualCamera>& f) {
    f("priority", &VirtualCamera::priority);
    f("lens", &VirtualCamera::lens);
    f("follow", &VirtualCamera::follow);
    f("offset", &VirtualCamera::offset);
    f("damping", &VirtualCamera::damping);
}
REGISTER(VirtualCamera);

// Without a main camera, an inherited projection counts as not orthographic.
bool VirtualCamera::IsOrthographic() const {
    if (lens.projection != Projection::Inherited) return lens.IsOrthographic();
    return Camera::Main() && Camera::Main()->lens.IsOrthographic();
}

CameraPose VirtualCamera::Pose() const { return {GetObject().Position(), GetObject().Rotation(), lens}; }

void VirtualCamera::OnEnabled() {
    hasFollowed_ = false;
    The<Roster<VirtualCamera>>().Add(*this);
}

void VirtualCamera::OnDisabled() { The<Roster<VirtualCamera>>().Remove(*this); }

void VirtualCamera::Follow(float seconds) {
    // The flag stays untouched here, so a camera that gets its first target later jumps to it.
    if (!follow) return;

    // A camera that was just enabled starts at its target. The CameraBrain does the blending.
    Vec3 position = follow->Position() + offset;
    if (std::exchange(hasFollowed_, true)) {
        // With a damping of 2, a step of 1 s makes up 1 - 0.01^0.5 = 90 % of the distance, and a
        // second one leaves 1 %, just like a single step of 2 s.
        const Vec3 share(ShareMadeUp(damping.x, seconds), ShareMadeUp(damping.y, seconds), ShareMadeUp(damping.z, seconds));
        position = glm::mix(GetObject().Position(), position, share);
    }
    const Confiner* confiner = Get<Confiner>();
    // Confining comes after damping, so the stored position is inside the box and the next step
    // starts from there.
    if (confiner && confiner->Enabled() && confiner->box) position = confiner->box->WorldBounds().Nearest(position);
    GetObject().SetPosition(position);
}

void VirtualCamera::Snap() {
    hasFollowed_ = false;
    Follow(0);
}

void Confiner::Describe(Fields<Confiner>& f) { f("box", &Confiner::box); }
REGISTER(Confiner);

void Region::Describe(Fields<Region>& f) { f("size", &Region::size); }
REGISTER(Region);

}  // namespace tallivar
