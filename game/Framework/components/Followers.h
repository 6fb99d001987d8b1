#pragma once

// Components that keep their object with another.

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Trails after a target, a share of the remaining way in each physics step.
class KeshFollowTarget : public BaseObject {
public:
    Ref<SceneObject> target;
    Vec3 offset;

    // What follows, in the world, and how much of the way it would cover in a second at its first pace.
    bool followX = true, followY = true, followZ = true;
    bool followAngleX = false, followAngleY = false, followAngleZ = false;
    float tweenSpeed = 10, rotateTweenSpeed = 5;

    void StartFollow(Ref<SceneObject> to) { target = to; }
    // Jumps there, with its offset and on all axes.
    void InitFollowY(Vec3 position);
    // One step, or all the way.
    void UpdateRender(bool toEnd);
    float GetDistance() const;

    void OnStep() override { UpdateRender(false); }
    static void Describe(Fields<KeshFollowTarget>& f);
};

// Copies another object's position, rotation and scale, as far as it is told to.
class TransInfoFollower : public Component {
public:
    enum class UpdateMode { update, fixedUpdate, lateUpdate };

    UpdateMode mode = UpdateMode::lateUpdate;
    Ref<SceneObject> followTrans;
    bool posFollow = false, posLocal = false, rotateFollow = false, rotateLocal = false, scaleFollow = false;

    // What is moved: its own object, unless another is named.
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
