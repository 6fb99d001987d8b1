/*
 * Controls the main camera's brain and whichever virtual camera is live there, through static
 * functions that share one CameraState. Each call fetches that state with Current(), which
 * attaches itself to a new brain once the old one is gone. Switching sets priorities and leaves
 * the choice to the brain, while pushed cameras lie above that choice as weighted overrides on a
 * stack. The zoom has two layers: a numeric holds the base value and its modifiers, and the live
 * camera's lens receives the result.
 */
#include "game/presentation/camera/CameraController.h"

#include "engine/core/The.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/render/camera/CameraBrain.h"
#include "engine/render/camera/ShakeSource.h"
#include "game/Framework/ticks/DriverManager.h"

namespace tallivar {
namespace {

constexpr int exclusivePriority = 100;

// Returns a reference, so that callers can both read and write the value that sets the zoom for
// this kind of camera.
float& LensValue(VirtualCamera& camera) { return camera.IsOrthographic() ? camera.lens.halfHeight : camera.lens.fieldOfView; }

// A camera that is shown above the picture of a brain. The stack is kept when scenes are loaded, so both may have been destroyed.
struct PushedCamera {
    void Weigh(float weight) const {
        if (brain) brain->SetOverride(overrideId, camera.Get(), weight);
    }

    Ref<CameraBrain> brain;
    Ref<VirtualCamera> camera;
    int overrideId;
    bool deactivateOnPop;
    RoutineHandle fadingIn;
};

// The controller's state.
class CameraState : public Object {
public:
    CameraState() { fieldOfView.OnModifierChanged.Add(&CameraController::UpdateFOVNumeric); }

    // Initialises itself again for the main camera after its brain was destroyed.
    static CameraState& Current() {
        CameraState& state = The<CameraState>();
        // While there is no main camera to take over, `brain` stays null, so callers have to check
        // it.
        if (state.brain || !Camera::Main()) return state;
        if (CameraBrain* brain = Camera::Main()->Get<CameraBrain>()) state.TakeOver(*brain);
        return state;
    }

    FloatNumeric& NumericOf(const VirtualCamera& camera) { return camera.IsOrthographic() ? halfHeight : fieldOfView; }

    Ref<CameraBrain> brain;
    FloatNumeric fieldOfView, halfHeight;
    std::vector<PushedCamera> stack;
    RoutineHandle shaking;

private:
    void TakeOver(CameraBrain& newBrain) {
        // Must be set before the call of OnCameraActivated below, which writes to `brain`. That
        // call is made by hand because a camera may have gone live before the subscription.
        brain = newBrain;
        defaultBlendTime_ = newBrain.blendTime;
        newBrain.onActivated.Add(this, &CameraState::OnCameraActivated);
        OnCameraActivated(newBrain.Live(), nullptr);
    }

    // If there was no live camera for a moment, the brain reports no previous one, so the last camera's modifiers must be removed here.
    void OnCameraActivated(VirtualCamera* live, VirtualCamera*) {
        const Ref<VirtualCamera> previous = std::exchange(lensOwner_, live);
        // The old camera gets its base value back before the next line can overwrite the same
        // numeric. If a modifier has turned a base of 60 into 45, the lens returns to 60, and then
        // the new camera's 50 becomes the base.
        if (previous) LensValue(*previous) = NumericOf(*previous).BaseValue();
        if (live) NumericOf(*live).SetBaseValue(LensValue(*live));
        brain->blendTime = defaultBlendTime_;
    }

    Ref<VirtualCamera> lensOwner_;  // the camera whose lens the numerics belong to
    float defaultBlendTime_ = 0;
};

// Calls the function once a frame with the fraction of the duration that has passed. Ends in the frame after it has passed 1.
template <class Tell>
Routine Glide(float duration, Tell tell) {
    // With a duration of 1 and frames of 0.4 seconds, the function gets 0.4, 0.8 and 1. With a
    // duration of 0 the loop never runs, so callers must set the final value themselves. The
    // tolerance keeps a rounding error from adding a frame.
    for (float elapsed = 0; elapsed < duration - Time::tolerance;) {
        elapsed += Time::Delta();
        tell(Clamp01(elapsed / duration));
        co_await NextFrame();
    }
}

// Takes its own copy, because the stack's entry can move or vanish while the fade runs. The lambda
// refers to this copy.
Routine FadeIn(PushedCamera pushed, float duration) {
    co_await Glide(duration, [&pushed](float share) { pushed.Weigh(share); });
    pushed.Weigh(1);
}

Routine FadeOutAndRelease(PushedCamera pushed, float duration) {
    co_await Glide(duration, [&pushed](float share) { pushed.Weigh(1 - share); });
    // Released only after the weight has fallen, or directly if the duration is 0, since Glide
    // then does nothing.
    pushed.brain->ReleaseOverride(pushed.overrideId);
}

Routine ShakeOnAndOn(Vec3 position, Vec3 velocity) {
    for (;;) {
        CameraController::Impulse(position, velocity);
        co_await NextFrame();
    }
}

ShakeSource* Shaker() {
    const CameraBrain* brain = CameraController::MainCameraBrain();
    return brain ? brain->Get<ShakeSource>() : nullptr;
}

VirtualCamera* CameraNamed(std::string_view name, bool includeInactive) {
    if (name.empty()) return nullptr;
    // If several cameras have the same name, the first one found is returned.
    for (VirtualCamera* camera : Scenes::FindAll<VirtualCamera>(includeInactive ? Inactive::Too : Inactive::No)) {
        if (camera->ObjectName() == name) return camera;
    }
    return nullptr;
}

void ActivateFromTheRoot(SceneObject& object) {
    // Parents come first, so the object itself is switched on when everything above it already is.
    if (object.Parent()) ActivateFromTheRoot(*object.Parent());
    object.SetActive(true);
}

}  // namespace

CameraBrain* CameraController::MainCameraBrain() { return CameraState::Current().brain.Get(); }

VirtualCamera* CameraController::LiveCamera() { return MainCameraBrain() ? MainCameraBrain()->Live() : nullptr; }

float CameraController::BlendTime() { return MainCameraBrain() ? MainCameraBrain()->blendTime : 0; }

void CameraController::SetBlendTime(float seconds) {
    if (CameraBrain* brain = MainCameraBrain()) brain->blendTime = seconds;
}

// ---- Switching cameras

bool CameraController::SwitchVCam(VirtualCamera* camera, const CameraChange& change) {
    if (!camera || !MainCameraBrain()) return false;
    if (change.autoActivate) EnsureActive(camera, change.activateParents);
    // Must precede the change of priorities, because OnCameraActivated puts the default time back
    // when the new camera goes live. Negative times count as 0, an immediate cut.
    if (change.blendTime) SetBlendTime(std::max(*change.blendTime, 0.f));
    SwitchExclusivePriority(camera);
    return true;
}

bool CameraController::SwitchVCam(std::string_view name, const CameraChange& change) {
    return SwitchVCam(CameraNamed(name, change.includeInactive), change);
}

void CameraController::SwitchExclusivePriority(const VirtualCamera* camera) {
    // Overwrites the priority of every camera found, including values set elsewhere. With null,
    // all of them get 0.
    for (VirtualCamera* each : Scenes::FindAll<VirtualCamera>()) each->priority = each == camera ? exclusivePriority : 0;
}

bool CameraController::EnsureActive(VirtualCamera* camera, bool activateParents) {
    if (!camera || camera->GetObject().IsActive()) return false;
    SceneObject& object = camera->GetObject();
    if (activateParents) {
        ActivateFromTheRoot(object);
        return true;
    }
    // The camera is inactive here, but its own switch may be on and only a parent's off. Without
    // `activateParents` nothing can be done then, and the result is false.
    if (object.IsActiveSelf()) return false;
    object.SetActive(true);
    return true;
}

// ---- Pushed cameras

bool CameraController::PushVCam(VirtualCamera* camera, const CameraChange& change) {
    CameraBrain* const brain = MainCameraBrain();
    if (!camera || !brain) return false;

    // Remembers whether this push did the activating, so that PopVCam doesn't switch off a camera
    // that was active before.
    const bool woken = change.autoActivate && EnsureActive(camera, change.activateParents);
    // The override starts with weight 0, so the picture doesn't change until FadeIn raises it. The
    // returned number identifies the override in later calls.
    PushedCamera pushed{brain, camera, brain->SetOverride(-1, camera, 0), woken && change.deactivateOnPop};
    // The handle is stored before the entry is copied to the stack, where PopVCam needs it. The
    // routine's own copy was made earlier and has none.
    pushed.fadingIn = brain->Start(FadeIn(pushed, change.blendTime.value_or(0)));
    CameraState::Current().stack.push_back(pushed);
    return true;
}

bool CameraController::PushVCam(std::string_view name, const CameraChange& change) {
    return PushVCam(CameraNamed(name, change.includeInactive), change);
}

bool CameraController::PopVCam(float blendTime) {
    CameraState& state = CameraState::Current();
    if (state.stack.empty() || !state.brain) return false;

    const PushedCamera pushed = state.stack.back();
    state.stack.pop_back();
    // Otherwise both fades would set the weight of the same override in each frame.
    pushed.fadingIn.Stop();
    // Uses the brain that the camera was pushed on, which may be gone although the state has a new
    // one.
    if (pushed.brain) pushed.brain->Start(FadeOutAndRelease(pushed, blendTime));
    if (pushed.deactivateOnPop && pushed.camera) pushed.camera->GetObject().SetActive(false);
    return true;
}

// ---- Lens

float CameraController::FOV() { return LiveCamera() ? LensValue(*LiveCamera()) : 0; }

void CameraController::SetFOV(float value) {
    if (!LiveCamera()) return;
    // Only the base changes, so with modifiers the lens can show another value than the one given
    // here, and FOV() returns the one shown.
    CameraState::Current().NumericOf(*LiveCamera()).SetBaseValue(value);
    UpdateFOVNumeric();
}

FloatNumeric& CameraController::FOVNumeric() { return CameraState::Current().fieldOfView; }

FloatNumeric& CameraController::OrthographicSizeNumeric() { return CameraState::Current().halfHeight; }

void CameraController::UpdateFOVNumeric() {
    if (VirtualCamera* live = LiveCamera()) LensValue(*live) = CameraState::Current().NumericOf(*live).FinalValue();
}

Routine CameraController::ZoomToFOV(float target, float duration) {
    // The zoom stays with the camera it began on, even if another goes live, and the reference
    // shows whether that camera still exists.
    const Ref<VirtualCamera> camera = LiveCamera();
    if (!camera || duration <= 0) co_return SetFOV(target);

    // Starts from the value on the lens, including modifiers, so that the picture doesn't jump.
    // From 60 to 40, half the duration gives 50.
    const float start = LensValue(*camera);
    co_await Glide(duration, [&](float share) {
        if (camera) LensValue(*camera) = Lerp(start, target, share);
    });
    if (!camera) co_return;
    LensValue(*camera) = target;
    // The numerics may belong to another camera by now.
    if (camera == LiveCamera()) CameraState::Current().NumericOf(*camera).SetBaseValue(target);
}

// ---- Offset

Vec3 CameraController::Offset() { return LiveCamera() ? LiveCamera()->offset : Vec3(); }

void CameraController::SetOffset(Vec3 offset) {
    if (VirtualCamera* live = LiveCamera()) live->offset = offset;
}

Routine CameraController::OffsetTo(Vec3 target, float duration) {
    const Vec3 start = Offset();
    // Unlike ZoomToFOV, each step moves whichever camera is live in that frame. The line after it
    // sets the exact target, also for a duration of 0.
    if (LiveCamera()) co_await Glide(duration, [&](float share) { SetOffset(Lerp(start, target, share)); });
    SetOffset(target);
}

// ---- Shakes

void CameraController::Impulse(Vec3 velocity) {
    if (const ShakeSource* shaker = Shaker()) shaker->Shake(velocity);
}

void CameraController::Impulse(Vec3 position, Vec3 velocity) {
    if (const ShakeSource* shaker = Shaker()) shaker->ShakeAt(position, velocity);
}

// Added to the brain's object, so that a shake that is never closed ends with its scene.
void CameraController::OpenImpulse(Vec3 position, Vec3 velocity) {
    // Without this, the new handle would replace that of a running shake, which nothing could stop
    // any more.
    CloseImpulse();
    Component* host = MainCameraBrain();
    // Without a brain the routine can still run here. Each impulse looks for the ShakeSource anew,
    // so shaking starts once there is one.
    if (!host) host = DriverManager::instance();
    if (host) CameraState::Current().shaking = host->Start(ShakeOnAndOn(position, velocity));
}

void CameraController::CloseImpulse() { CameraState::Current().shaking.Stop(); }

}  // namespace tallivar
