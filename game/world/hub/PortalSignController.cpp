/*
 * Wakes a portal's figure while its target is within reach, and turns the object with the camera.
 * OnFrame compares the distance with the state of the frame before and starts an animation only on
 * a change. OnLate sets the rotation separately, whether the figure is awake or not.
 */
#include "engine/animation/figures/Figure.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Camera.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/world/Needs.h"
#include "game/world/hub/BaseMapInitter.h"

namespace tallivar {

// A figure at a portal that wakes up when the player's character comes near.
class PortalSignController final : public Component {
public:
    static void Describe(Fields<PortalSignController>& f) {
        f("skeletonAnimation", &PortalSignController::skeletonAnimation);
        f("distanceOrigin", &PortalSignController::distanceOrigin);
        f("targetOverride", &PortalSignController::targetOverride);
        f("wakeDistance", &PortalSignController::wakeDistance);
        f("usePlanarDistance", &PortalSignController::usePlanarDistance);
        f("suppressLegacyTip", &PortalSignController::suppressLegacyTip);
        f("legacyTipMatchRadius", &PortalSignController::legacyTipMatchRadius);
        f("billboardEnabled", &PortalSignController::billboardEnabled);
        f("billboardCameraOverride", &PortalSignController::billboardCameraOverride);
        f("billboardRotationOffset", &PortalSignController::billboardRotationOffset);
    }

    Ref<Figure> skeletonAnimation;    // by default the first one at or below this object
    Ref<SceneObject> distanceOrigin;  // by default the parent
    Ref<SceneObject> targetOverride;
    float wakeDistance = 10;
    bool usePlanarDistance = true;
    bool suppressLegacyTip = true;  // while awake, hides the talk boxes in front of it
    float legacyTipMatchRadius = 1.5f;
    bool billboardEnabled = true;
    Ref<Camera> billboardCameraOverride;
    Vec3 billboardRotationOffset{};

    void OnEnabled() override {
        if (!skeletonAnimation) skeletonAnimation = GetObject().InChildren<Figure>(Inactive::Too);
        if (!distanceOrigin) distanceOrigin = GetObject().Parent() ? GetObject().Parent() : &GetObject();
        // Reset together with the idle animation, so that the two agree. If the target is already
        // near, the next frame plays the waking again.
        isAwake_ = false;
        if (skeletonAnimation) skeletonAnimation->GetTracks().Play(0, "idle", true);
    }

    void OnFrame() override {
        const bool awake = IsTargetNear();
        // Comes before the early return, so that it repeats in every frame awake and also works
        // without a figure. An awake result implies that distanceOrigin is set.
        if (awake && suppressLegacyTip) HideTalkBoxesNear(distanceOrigin->Position(), std::max(legacyTipMatchRadius, 0.f));
        // Stores the new state and compares it with the old one. Without this, the transition
        // would restart in every frame.
        if (!skeletonAnimation || std::exchange(isAwake_, awake) == awake) return;
        skeletonAnimation->GetTracks().Play(0, awake ? "idle-to-awake" : "awake-to-idle", false);
        // The transition plays once, and the looping animation waits behind it on the same track.
        skeletonAnimation->GetTracks().Queue(0, awake ? "awake" : "idle", true);
    }

    void OnLate() override {
        const Camera* camera = billboardCameraOverride ? billboardCameraOverride.Get() : Camera::Main();
        // The offset is multiplied on the right, so its angles are relative to the camera's axes
        // and not to the world's.
        if (billboardEnabled && camera) GetObject().SetRotation(camera->GetObject().Rotation() * FromAngles(billboardRotationOffset));
    }

private:
    const SceneObject* Target() const {
        if (targetOverride) return targetOverride.Get();
        const BaseMapInitter* square = BaseMapInitter::CurrentInstance();
        // RoleAssetManager is asked only where there is no square. A square without a hero gives
        // no target, and the figure sleeps.
        const CharacterTotalController* hero = square ? square->CurrentRole() : RoleAssetManager::Hero();
        return hero ? &hero->GetObject() : nullptr;
    }

    bool IsTargetNear() const {
        const SceneObject* target = Target();
        if (!target || !distanceOrigin) return false;
        // The factor of 0 drops the height. A target at (6, 5, 8) from the origin is 10 away on
        // the plane and wakes the figure at the default distance, but about 11.2 away with the
        // height included, which is too far.
        const Vec3 way = (target->Position() - distanceOrigin->Position()) * Vec3(1, usePlanarDistance ? 0 : 1, 1);
        return glm::length(way) <= std::max(wakeDistance, 0.f);
    }

    bool isAwake_ = false;
};
REGISTER(PortalSignController);

}  // namespace tallivar
