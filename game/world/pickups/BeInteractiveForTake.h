#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Asset.h"
#include "game/world/interaction/Interactable.h"

namespace tallivar {

class Body;
class Sprite;

// A pickup: a reward that lies in the room. After its launch it becomes takeable with a delay. Once it has settled on the ground, it costs
// nothing per frame. Taking it applies its effect and returns it to its pool.
class BeInteractiveForTake : public InteractableBase {
public:
    static constexpr int GroundedInteractLayer = 24;
    static constexpr float GroundedHeight = 0.1f, GroundedSpeed = 0.1f;
    // The collision layers of pickups: that of moving ones and that of settled ones.
    static LayerMask Layers();

    static void Describe(Fields<BeInteractiveForTake>& f);

    bool switchToGroundedLayerWhenSettled = false;
    float releaseSpeed = 5;
    float delayActiveTime = 1;
    // The drawing moves up and down with this curve, period and height, and grows by `scale` while focused. A period of 0 means no motion
    Ref<SceneObject> skeletonTransform;
    Curve movingCurve;
    float movingTime = 0, movingDis = 0;
    float scale = 1.2f;

    // A check before the pickup is taken, which returns false to prevent this, and a callback after it has been taken. Both are cleared
    // when the pickup returns to its pool
    std::function<bool()> beforeTakeCheck;
    std::function<void()> afterTakeCallBack;

    // Events for the pickup's look. `onArrived` passes the object that the pickup has flown to
    Event<> onLaunched;
    Event<bool> onFlightChanged;
    Event<SceneObject&> onArrived;

    // Sets what the pickup contains, from a reward's id.
    virtual void Refresh(int id) = 0;
    void SetTexture(AssetRef<Sprite> sprite);

    // Places the pickup and throws it upwards, 30 to 60 degrees off `up`
    void OnCreate(Vec3 position) { Launch(position, {0, 1, 0}, releaseSpeed); }
    void Launch(Vec3 position, Vec3 up, float speed);
    bool IsGrounded() const { return isGrounded_; }
    Body* Rigidbody() const { return rigidbody_.Get(); }
    // Lets a pickup that has settled on the ground move again, by restoring its collision layers and its gravity.
    void RestoreActiveLayers();

    // Takes the pickup, even if it isn't `Interactable`. A pickup can only be taken once
    void Interact(SceneObject& entity, std::function<void()> onComplete = {}) override;
    void OnEnterTrigger() { Take(nullptr); }
    // Removes the pickup from the room without applying its effect.
    void Despawn();
    // Whether the hero takes it as soon as it is in reach, instead of comparing it with other targets.
    virtual bool IsTakenOnSight() const { return false; }

    void OnFocus(SceneObject& entity) override;
    void OnUnfocus(SceneObject& entity) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void HandleUpdate(float deltaTime) override;

protected:
    // Applies the pickup's effect to the character that takes it, which may be null.
    virtual void TakeOn(SceneObject* taker) = 0;

private:
    struct ActiveLayer {
        Ref<SceneObject> object;
        int layer;
    };

    void Take(SceneObject* taker);
    void LeaveRewardList() const;
    bool LiesStill() const;
    void Settle();
    void Bob(float deltaTime);
    void ShowFocus(bool focused);

    Ref<Body> rigidbody_;
    std::vector<ActiveLayer> activeLayers_;
    bool originalUseGravity_ = true;
    Vec3 originPos_, originScale_{1};

    bool isGrounded_ = false, isTaken_ = false;
    std::optional<float> activeIn_;  // seconds until the pickup can be taken
    float bobTime_ = 0;
};

}  // namespace tallivar
