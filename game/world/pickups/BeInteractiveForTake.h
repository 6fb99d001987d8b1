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

// A pickup: a reward that lies in the room. It is launched, becomes takeable after a delay, and settles on the ground, where it costs
// nothing per frame. Taking it applies its effect and returns it to its pool.
class BeInteractiveForTake : public InteractableBase {
public:
    static constexpr int GroundedInteractLayer = 24;
    static constexpr float GroundedHeight = 0.1f, GroundedSpeed = 0.1f;
    // Where every search has to look: the layer of moving pickups and that of settled ones.
    static LayerMask Layers();

    static void Describe(Fields<BeInteractiveForTake>& f);

    bool switchToGroundedLayerWhenSettled = false;
    float releaseSpeed = 5;
    float delayActiveTime = 1;
    // The visual bobs by this curve, period and height, and grows by `scale` while focused. A period of 0 means no bobbing
    Ref<SceneObject> skeletonTransform;
    Curve movingCurve;
    float movingTime = 0, movingDis = 0;
    float scale = 1.2f;

    // Both are cleared when it goes back to its pool
    std::function<bool()> beforeTakeCheck;
    std::function<void()> afterTakeCallBack;

    // For its look. The last one brings the object that it has flown to
    Event<> onLaunched;
    Event<bool> onFlightChanged;
    Event<SceneObject&> onArrived;

    // Configures it from a reward's id.
    virtual void Refresh(int id) = 0;
    void SetTexture(AssetRef<Sprite> sprite);

    // Places it and throws it upwards, 30 to 60 degrees off `up`
    void OnCreate(Vec3 position) { Launch(position, {0, 1, 0}, releaseSpeed); }
    void Launch(Vec3 position, Vec3 up, float speed);
    bool IsGrounded() const { return isGrounded_; }
    Body* Rigidbody() const { return rigidbody_.Get(); }
    // Undoes the settling: it has its layers and its gravity again.
    void RestoreActiveLayers();

    // Takes it, whether it is `Interactable` or not. One that has been taken can't be taken again
    void Interact(SceneObject& entity, std::function<void()> onComplete = {}) override;
    void OnEnterTrigger() { Take(nullptr); }
    // Removes it from the room without its effect.
    void Despawn();
    // Whether the hero's search takes it as soon as it is in reach, instead of weighing it against other targets.
    virtual bool IsTakenOnSight() const { return false; }

    void OnFocus(SceneObject& entity) override;
    void OnUnfocus(SceneObject& entity) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void HandleUpdate(float deltaTime) override;

protected:
    // Applies the effect. The taker may be null.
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
    std::optional<float> activeIn_;  // seconds until it can be taken
    float bobTime_ = 0;
};

}  // namespace tallivar
