/*
 * Moves objects after other objects in two ways. `KeshFollowTarget` closes a share of the
 * remaining gap in each physics step, or the whole gap when asked to go to the end.
 * `TransInfoFollower` copies the chosen values outright; it is called in three passes and acts
 * only in the one that `mode` selects. Without an object to follow, neither moves.
 */
#include "game/spare/Framework/components/Followers.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void KeshFollowTarget::Describe(Fields<KeshFollowTarget>& f) {
    f("target", &KeshFollowTarget::target);
    f("tweenSpeed", &KeshFollowTarget::tweenSpeed);
    f("offset", &KeshFollowTarget::offset);
    f("followX", &KeshFollowTarget::followX);
    f("followY", &KeshFollowTarget::followY);
    f("followZ", &KeshFollowTarget::followZ);
    f("followAngleX", &KeshFollowTarget::followAngleX);
    f("followAngleY", &KeshFollowTarget::followAngleY);
    f("followAngleZ", &KeshFollowTarget::followAngleZ);
    f("rotateTweenSpeed", &KeshFollowTarget::rotateTweenSpeed);
    f.Operation("UpdateRender", &KeshFollowTarget::UpdateRender);
}
REGISTER(KeshFollowTarget);

void KeshFollowTarget::InitFollowY(Vec3 position) { GetObject().SetPosition(position + offset); }

void KeshFollowTarget::UpdateRender(bool toEnd) {
    if (!target) return;
    // At a speed of 10 and a step of 0.02 s the share is 0.2, so a gap of 5 shrinks to 4, then to
    // 3.2. The clamp prevents overshooting when speed times step exceeds 1.
    const auto shareAt = [toEnd](float speed) { return toEnd ? 1 : Clamp01(speed * Time::step); };
    SceneObject& object = GetObject();

    // The offset is added along the world's axes and doesn't turn with the target.
    const Vec3 way = target->Position() + offset - object.Position();
    // The flags become 0 or 1, which cancels the movement on axes that aren't followed.
    object.SetPosition(object.Position() + way * Vec3(followX, followY, followZ) * shareAt(tweenSpeed));

    if (!followAngleX && !followAngleY && !followAngleZ) return;
    const Vec3 angles = object.Angles(), goal = target->Angles();
    // Takes the shorter way round: from 350 to 10 degrees is a turn of +20, not -340.
    const Vec3 turn(DeltaAngle(angles.x, goal.x), DeltaAngle(angles.y, goal.y), DeltaAngle(angles.z, goal.z));
    object.SetAngles(angles + turn * Vec3(followAngleX, followAngleY, followAngleZ) * shareAt(rotateTweenSpeed));
}

// The offset isn't considered: an object that has arrived with an offset of (0, 3, 4) still
// reports 5.
float KeshFollowTarget::GetDistance() const { return target ? glm::distance(GetObject().Position(), target->Position()) : 0; }

void TransInfoFollower::Describe(Fields<TransInfoFollower>& f) {
    f("mode", &TransInfoFollower::mode);
    f("trans", &TransInfoFollower::trans);
    f("followTrans", &TransInfoFollower::followTrans);
    f("posFollow", &TransInfoFollower::posFollow);
    f("posLocal", &TransInfoFollower::posLocal);
    f("rotateFollow", &TransInfoFollower::rotateFollow);
    f("rotateLocal", &TransInfoFollower::rotateLocal);
    f("scaleFollow", &TransInfoFollower::scaleFollow);
}
REGISTER(TransInfoFollower);

void TransInfoFollower::FollowIn(UpdateMode pass) {
    if (pass != mode || !followTrans) return;
    SceneObject& moved = Trans();
    // Local values are relative to each object's own parent, so the two objects coincide only if
    // their parents do.
    if (posFollow && posLocal) moved.SetLocalPosition(followTrans->LocalPosition());
    if (posFollow && !posLocal) moved.SetPosition(followTrans->Position());
    if (rotateFollow && rotateLocal) moved.SetLocalRotation(followTrans->LocalRotation());
    if (rotateFollow && !rotateLocal) moved.SetRotation(followTrans->Rotation());
    if (scaleFollow) moved.SetLocalScale(followTrans->LocalScale());
}

}  // namespace tallivar
