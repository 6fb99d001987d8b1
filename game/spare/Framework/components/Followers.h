#pragma once

// Components that move their object with another one.

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Follows a target, covering a fraction of the remaining distance in each physics step.
class KeshFollowTarget : public BaseObject {
public:
    Ref<SceneObject> target;
    Vec3 offset;

    // The axes on which it follows, and the fraction of the distance that it would cover in a second at its initial speed.
    bool followX = true, followY = true, followZ = true;
    bool followAngleX = false, followAngleY = false, followAngleZ = false;
    float tweenSpeed = 10, rotateTweenSpeed = 5;

    void StartFollow(Ref<SceneObject> to) { target = to; }
    // Moves to the position plus the offset at once, on all axes.
    void InitFollowY(Vec3 position);
    // Moves towards the target by one step, or all the way.
    void UpdateRender(bool toEnd);
    float GetDistance() const;

    void OnStep() override { UpdateRender(false); }
    static void Describe(Fields<KeshFollowTarget>& f);
};

// Copies another object's position, rotation and scale, each of them optional.
class TransInfoFollower : public Component {
public:
    enum class UpdateMode { update, fixedUpdate, lateUpdate };

    UpdateMode mode = UpdateMode::lateUpdate;
    Ref<SceneObject> followTrans;
    bool posFollow = false, posLocal = false, rotateFollow = false, rotateLocal = false, scaleFollow = false;

    // The object that is moved. The default is its own object.
    Ref<SceneObject> trans;
    SceneObject& Trans() const { return trans ? *trans : GetObject(); }

    void OnFrame() override { FollowIn(UpdateMode::update); }
    void OnStep() override { FollowIn(UpdateMode::fixedUpdate); }
    void OnLate() override { FollowIn(UpdateMode::lateUpdate); }
    static void Describe(Fields<TransInfoFollower>& f);

private:
    void FollowIn(UpdateMode pass);
};
ENUM_NAMES(TransInfoFollower::UpdateMode, update, fixedUpdate, lateUpdate);

}  // namespace tallivar
