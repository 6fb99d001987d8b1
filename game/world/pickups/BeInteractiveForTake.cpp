/*
 * Runs a pickup from its launch until it is taken or despawned. Updates count down the delay
 * before it can be taken, notice when it lies still and move its visual, and they end by
 * themselves once a resting pickup has nothing left to do. RestoreActiveLayers is the way back
 * from rest: it undoes what Settle changed and resumes the updates, so whatever moves a pickup
 * again has to call it. Taking runs the effect and then despawns, at most once per enabling.
 */
#include "game/world/pickups/BeInteractiveForTake.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Cutout.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/Needs.h"
#include "game/battle/character/motion/gravity/CustomGravityRigidbody.h"
#include "game/common/RandomValues.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSEnemyRewardController.h"

namespace tallivar {
namespace {

constexpr int movingPickupLayer = 12;
constexpr int focusedDrawOrder = 100;

void SetPickupTicked(BeInteractiveForTake& pickup, bool ticked) {
    if (ticked) {
        if (UpdateRunner* runner = UpdateRunner::instance()) runner->AddUpdateable(&pickup);
    } else if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) {
        runner->RemoveUpdateable(&pickup);
    }
}

}  // namespace

void BeInteractiveForTake::Describe(Fields<BeInteractiveForTake>& f) {
    f.Base<InteractableBase>();
    f("switchToGroundedLayerWhenSettled", &BeInteractiveForTake::switchToGroundedLayerWhenSettled);
    f("releaseSpeed", &BeInteractiveForTake::releaseSpeed);
    f("delayActiveTime", &BeInteractiveForTake::delayActiveTime);
    f("skeletonTransform", &BeInteractiveForTake::skeletonTransform);
    f("movingCurve", &BeInteractiveForTake::movingCurve);
    f("movingTime", &BeInteractiveForTake::movingTime);
    f("movingDis", &BeInteractiveForTake::movingDis);
    f("scale", &BeInteractiveForTake::scale);
    f.Operation("OnEnterTrigger", &BeInteractiveForTake::OnEnterTrigger);
}

LayerMask BeInteractiveForTake::Layers() { return LayerMask::Of(movingPickupLayer) | LayerMask::Of(GroundedInteractLayer); }

void BeInteractiveForTake::SetTexture(AssetRef<Sprite> sprite) {
    const SceneObject& visual = skeletonTransform ? *skeletonTransform : GetObject();
    if (Cutout* cutout = visual.InChildren<Cutout>(Inactive::Too)) cutout->SetPicture(std::move(sprite));
}

// ---- Creating, launching, updating

void BeInteractiveForTake::OnCreated() {
    SceneObject& object = GetObject();
    rigidbody_ = object.InChildren<Body>(Inactive::Too);
    if (rigidbody_) originalUseGravity_ = rigidbody_->UsesGravity();
    // Settle overwrites the layers and RestoreActiveLayers puts these back, so they have to be
    // recorded before the first settling. The object itself comes first, with or without a
    // collider.
    activeLayers_.push_back({object, object.Layer()});
    for (const Collider* collider : object.AllInChildren<Collider>(Inactive::Too)) {
        if (&collider->GetObject() != &object) activeLayers_.push_back({collider->GetObject(), collider->GetObject().Layer()});
    }
    if (skeletonTransform) originPos_ = skeletonTransform->LocalPosition();
}

void BeInteractiveForTake::OnEnabled() {
    isTaken_ = false;
    SetInteractable(false);
    // Even a delay of 0 lasts until the first update, because only HandleUpdate makes the pickup
    // interactable.
    activeIn_ = delayActiveTime;
    bobTime_ = 0;
    RestoreActiveLayers();
}

void BeInteractiveForTake::OnDisabled() {
    // Gives the visual its scale and draw order back, which a pooled pickup would otherwise carry
    // into its next use.
    if (IsFocused()) OnUnfocus(GetObject());
    SetInteractable(false);
    // Both callbacks are set for a single use and must not fire for the next one.
    beforeTakeCheck = nullptr;
    afterTakeCallBack = nullptr;
    SetPickupTicked(*this, false);
}

void BeInteractiveForTake::Launch(Vec3 position, Vec3 up, float speed) {
    RestoreActiveLayers();
    GetObject().SetPosition(position);

    const float x = Range(-1.f, 1.f), z = Range(-1.f, 1.f), tilt = Range(30.f, 60.f);
    // The throw leans 30 to 60 degrees away from `up`, around a random horizontal axis. With `up`
    // = (0, 1, 0), a speed of 4 and a tilt of 60 degrees, 2 of it goes upwards and about 3.46
    // sideways. If x and z are both 0 there is no axis, and the throw goes straight along `up`.
    const Vec3 axis = Normalised(Vec3(x, 0, z));
    const Vec3 velocity = (axis == Vec3(0) ? up : AngleAxis(tilt, axis) * up) * speed;
    // A motor takes precedence over the body. Its old motion is cleared first, so that the impulse
    // alone determines the throw.
    if (GravityMotor* motor = Get<GravityMotor>()) {
        motor->ClearMotionState();
        motor->AddImpulseWorld(velocity);
    } else if (rigidbody_) {
        rigidbody_->SetSpin({});
        rigidbody_->SetVelocity(velocity);
    }
    onLaunched.Raise();
}

void BeInteractiveForTake::HandleUpdate(float deltaTime) {
    if (activeIn_) {
        *activeIn_ -= deltaTime;
        if (*activeIn_ <= 0) {
            activeIn_.reset();
            SetInteractable(true);
        }
    }
    // A focused pickup neither settles nor bobs, but the countdown above goes on.
    if (IsFocused()) return;

    if (switchToGroundedLayerWhenSettled && !isGrounded_ && LiesStill()) Settle();
    if (const Vec3 position = GetObject().Position(); position.y < -1) GetObject().SetPosition({position.x, 1, position.z});
    // A bobbing pickup needs updates for as long as it is enabled. Any other one leaves the runner
    // when it has settled, but not before the delay is over, since the countdown runs in this
    // method.
    if (movingTime != 0)
        Bob(deltaTime);
    else if (isGrounded_ && !activeIn_)
        SetPickupTicked(*this, false);
}

void BeInteractiveForTake::Bob(float deltaTime) {
    // The time wraps at movingTime: with a movingTime of 2, 1.9 + 0.2 becomes 0.1, and the curve
    // is read at 0.05. The caller rules out a movingTime of 0, by which this would divide.
    bobTime_ = Repeat(bobTime_ + deltaTime, movingTime);
    if (skeletonTransform)
        skeletonTransform->SetLocalPosition(originPos_ + Vec3(0, movingDis * movingCurve.Evaluate(bobTime_ / movingTime), 0));
}

// ---- Settling

// Returns false for a kinematic body, because that pickup is flying to a character.
bool BeInteractiveForTake::LiesStill() const {
    // The height is tested as well as the speed, so that a pickup that is slow at the top of its
    // throw doesn't settle in the air.
    return rigidbody_ && !rigidbody_->IsKinematic() && GetObject().Position().y < GroundedHeight &&
           SquaredLength(rigidbody_->Velocity()) <= GroundedSpeed * GroundedSpeed;
}

void BeInteractiveForTake::Settle() {
    isGrounded_ = true;
    for (const ActiveLayer& part : activeLayers_) part.object->SetLayer(GroundedInteractLayer);
    // Gravity is switched off before the remaining motion is cleared, so that nothing sets the
    // pickup moving again. The body needs no null check, because LiesStill has already required
    // one.
    rigidbody_->SetUsesGravity(false);
    if (auto* gravity = Get<CustomGravityRigidbody>()) {
        gravity->needGravity = false;
        gravity->ClearForceState();
    }
    if (GravityMotor* motor = Get<GravityMotor>()) motor->ClearMotionState();
    rigidbody_->SetVelocity({});
    rigidbody_->SetSpin({});
    rigidbody_->Sleep();
}

void BeInteractiveForTake::RestoreActiveLayers() {
    isGrounded_ = false;
    for (const ActiveLayer& part : activeLayers_) part.object->SetLayer(part.layer);
    if (rigidbody_) rigidbody_->SetUsesGravity(originalUseGravity_);
    if (auto* gravity = Get<CustomGravityRigidbody>()) gravity->needGravity = true;
    // Settling may have ended the updates. An inactive object is left out, for example when a
    // flight stops because the pickup is disabled; OnEnabled calls this again.
    if (GetObject().IsActive()) SetPickupTicked(*this, true);
}

// ---- Focus

void BeInteractiveForTake::OnFocus(SceneObject& entity) {
    // Tested before the base class handles the focus, so that a second focus doesn't enlarge the
    // visual again.
    if (!IsFocused()) ShowFocus(true);
    InteractableBase::OnFocus(entity);
}

void BeInteractiveForTake::OnUnfocus(SceneObject& entity) {
    if (IsFocused()) ShowFocus(false);
    InteractableBase::OnUnfocus(entity);
}

void BeInteractiveForTake::ShowFocus(bool focused) {
    if (!skeletonTransform) return;
    // The scale is stored when focus begins and put back later, while the draw order is shifted
    // and shifted back: 5 becomes 105 and then 5 again. Calls with true and false therefore have
    // to alternate.
    if (focused) originScale_ = skeletonTransform->LocalScale();
    skeletonTransform->SetLocalScale(focused ? originScale_ * scale : originScale_);
    if (Visual* visual = skeletonTransform->InChildren<Visual>())
        visual->SetOrder(visual->OwnOrder() + (focused ? focusedDrawOrder : -focusedDrawOrder));
}

// ---- Taking

void BeInteractiveForTake::Interact(SceneObject& entity, std::function<void()> onComplete) {
    if (!beforeTakeCheck || beforeTakeCheck()) Take(&entity);
    // Called even if the check refused the take, so it means that the attempt is over and not that
    // it succeeded.
    if (onComplete) onComplete();
}

void BeInteractiveForTake::Take(SceneObject* taker) {
    // The flag is tested and set in one step, so a second take during the effect returns here. For
    // an inactive object it isn't touched.
    if (!GetObject().IsActive() || std::exchange(isTaken_, true)) return;
    SetInteractable(false);
    activeIn_.reset();

    // The effect and the callback may end the run, and return this pickup to its pool.
    const Loan<BeInteractiveForTake> self = this;
    // Moved out of the member, because OnDisabled clears that one and may run during the effect.
    const std::function<void()> afterTake = std::move(afterTakeCallBack);
    LeaveRewardList();
    TakeOn(taker);
    if (afterTake) afterTake();
    if (self) Despawn();
}

void BeInteractiveForTake::LeaveRewardList() const {
    if (const BattleSession* run = VSBattleManager::CurrentSession()) run->Reward->RemoveReward(*this);
}

void BeInteractiveForTake::Despawn() {
    // Take has already removed a taken pickup from the list, so this serves a despawn without a
    // taker.
    if (!isTaken_) LeaveRewardList();
    StopPointingAt(GetObject());
    GetObject().SetActive(false);
    onDespawn.Raise();
}

}  // namespace tallivar
