/*
 * Reduces all virtual cameras to one pose and writes it to the real camera on the same object.
 * Each late hook chooses the live one, lets all of them follow their targets, advances the blend
 * and shows the result; Snap takes the same path without damping or blend. The pose before
 * overrides and shakes is kept, because the next blend starts from it.
 */
#include "engine/render/camera/CameraBrain.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/render/camera/ShakeSource.h"

namespace tallivar {

void CameraBrain::Describe(Fields<CameraBrain>& f) {
    f("blendTime", &CameraBrain::blendTime);
    f("blendEase", &CameraBrain::blendEase);
    f.Operation("Snap", &CameraBrain::Snap);
}
REGISTER(CameraBrain);

void CameraBrain::OnLate() {
    ChooseLive();
    for (VirtualCamera* camera : The<Roster<VirtualCamera>>().All()) camera->Follow(Time::Delta());
    if (blend_) blend_->elapsed += Time::Delta();
    // A finished blend is dropped before Show, so this frame already has exactly the live pose.
    if (blend_ && blend_->elapsed >= blend_->seconds - Time::tolerance) blend_.reset();
    Show();
}

void CameraBrain::Snap() {
    ChooseLive();
    for (VirtualCamera* camera : The<Roster<VirtualCamera>>().All()) camera->Snap();
    blend_.reset();
    Show();
}

void CameraBrain::ChooseLive() {
    const std::span<VirtualCamera* const> cameras = The<Roster<VirtualCamera>>().SortedBy(&VirtualCamera::priority);
    VirtualCamera* const now = cameras.empty() ? nullptr : cameras.back();
    VirtualCamera* const before = std::exchange(live_, now).Get();
    if (now == before || !now) return;

    // Starting from the last picture means that a change during a blend continues from the mixed
    // pose without a jump.
    blend_ = picture_ && blendTime > 0 ? std::optional(Blend{*picture_, blendTime}) : std::nullopt;
    onActivated.Raise(now, before);
}

void CameraBrain::Show() {
    Camera* const camera = Get<Camera>();
    if (!camera) return;

    // After 1 s of a 2 s blend, SineInOut turns the ratio 0.5 into 0.5, so the pose is halfway.
    if (live_) picture_ = blend_ ? blend_->from.Towards(live_->Pose(), Eased(blendEase, blend_->elapsed / blend_->seconds)) : live_->Pose();
    if (!picture_) return;

    CameraPose pose = *picture_;
    // Works on a copy, so that overrides don't accumulate in picture_ from frame to frame.
    for (const Override& each : overrides_) {
        if (each.camera && each.weight > 0) pose = pose.Towards(each.camera->Pose(), each.weight);
    }
    if (pose.lens.projection == Projection::Inherited) pose.lens.projection = camera->lens.projection;

    camera->lens = pose.lens;
    GetObject().SetRotation(pose.rotation);
    GetObject().SetPosition(pose.position + pose.rotation * Vec3(ShakeSource::Displacement(), 0));
}

int CameraBrain::SetOverride(int id, VirtualCamera* camera, float weight) {
    auto known = std::ranges::find(overrides_, id, &Override::id);
    // Any unknown id adds an override under a new number, even a released id, so callers must keep
    // the returned one.
    if (known == overrides_.end()) known = overrides_.insert(known, {nextOverride_++});
    known->camera = camera;
    known->weight = Clamp01(weight);
    return known->id;
}

void CameraBrain::ReleaseOverride(int id) {
    std::erase_if(overrides_, [&](const Override& each) { return each.id == id; });
}

}  // namespace tallivar
