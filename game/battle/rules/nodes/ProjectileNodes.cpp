// Nodes for projectiles, their custom data and their movement settings.
#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/ProjectileRecords.h"
#include "game/battle/rules/AddTriggerBehaviour.h"
#include "game/battle/rules/AffixesEffectTempDataManager.h"
#include "game/battle/rules/Condition.h"
#include "game/battle/rules/language/Access.h"

namespace tallivar::rules {
namespace {

// Checks the projectile before the key is evaluated, so a missing projectile ends at Need whatever
// the key is. Value appears in no parameter, so each caller has to name it.
template <class Value>
Value CustomDataOf(const In<Projectile>& projectile, const In<String>& key) {
    const ProjectileBase& holder = Need(projectile());
    return holder.GetCustomData<Value>(key());
}

}  // namespace

// Finding a projectile. If a rule gives the name of a template where a projectile is expected, it stands for NewProjectile, which creates
// one each time it is evaluated
NODE(Projectile, NewProjectile, "创建一个新投射物", Constant<ProjectileName> name) { return &MakeProjectile(event, name()); }
// The pointer is handed on unchecked; the nodes that take a projectile decide with Need or Present
// what a missing one means.
NODE(Projectile, TriggerProjectile, "触发事件的投射物") { return event.projectile.Get(); }
NODE(Projectile, NewestCreateProjectileInFrame, "当前帧内最新创建的投射物") { return TempData().NewTestCreatedProjectile.Get(); }
// Two links are checked in turn, the event's trigger context and the behaviour it came from,
// before the projectile is read from that behaviour.
NODE(Projectile, AddTriggerBehaviourAttachmentProjectile, "AddTrigger绑定的投射物") {
    return Need(Need(event.triggerContext).FromAddTriggerBehaviour).Projectile();
}

// Properties of a projectile
NODE(Unit, ProjectileOwner, "投射物所属的单位", In<Projectile> projectile) { return Need(projectile()).ownerTotal.Get(); }
// A missing projectile answers false here, while the custom data nodes below require one.
NODE(bool, ProjectileCheck, "投射物ID判断", In<Projectile> mainProjectile, Constant<ProjectileName> projectileID) {
    const ProjectileBase* projectile = Present(mainProjectile());
    return projectile && projectile->ProjectileID() == projectileID();
}
// A missing projectile gives false here too, but it is also logged, with the name of the input
// node as a clue to the rule concerned.
NODE(bool, ProjectileTagCheck, "投射物标签检查", In<Projectile> projectile, ProjectileTag item) {
    if (const ProjectileBase* tagged = Present(projectile())) return tagged->HasTag(item);
    Log::ErrorOnce("检查投射物标签的时候为空，类型为:{0}", projectile.NodeName());  // this node returned no projectile
    return false;
}

// Custom data. A missing key gives 0, false or an empty text
NODE(int, Int_ProjectileCustomData, "投射物的自定义数据", In<Projectile> projectile, In<String> key) {
    return CustomDataOf<int>(projectile, key);
}
NODE(float, Float_ProjectileCustomData, "投射物的自定义数据", In<Projectile> projectile, In<String> key) {
    return CustomDataOf<float>(projectile, key);
}
NODE(bool, Boolean_ProjectileCustomData, "投射物的自定义数据", In<Projectile> projectile, In<String> key) {
    return CustomDataOf<bool>(projectile, key);
}
NODE(String, String_ProjectileCustomData, "投射物的自定义数据", In<Projectile> projectile, In<String> key) {
    return CustomDataOf<std::string>(projectile, key);
}
// Is checks that the key is missing, and Not that it exists.
NODE(bool, JudgeProjectileCustomData, "", In<Projectile> projectile, In<String> key, BooleanCondition booleanCondition) {
    const ProjectileBase& holder = Need(projectile());
    // The first operand is true when the key is missing. For a key that exists it is false, so Is
    // compares false with true and gives false, while Not gives true.
    return Condition::CheckBoolCondition(!holder.customDataDictionary.contains(key()), booleanCondition, true);
}

// Movement settings. Omitted inputs keep their defaults
NODE(MoveSettings, MoveData, "", Maybe<Transform> bindTransform, Maybe<Position> position, Maybe<Direction> direction,
     Maybe<bool> startRotationNotCombieToDirection, Maybe<float> speed, Maybe<float> lifeTime, Maybe<float> maxHeight,
     Maybe<Position> targetPoint, Maybe<float> returnAddSpeed, Maybe<float> offsetRange, Maybe<float> chasingDelay,
     Maybe<float> chasingRotateSpeed, Maybe<float> rotateRadiusValue, Maybe<int> rotateCurveID, Maybe<float> rotateAngleSpeed,
     Maybe<float> startOffset, Maybe<float> startAngle, Maybe<float> angleDelta) {
    ProjectileComponent_MoveData data;
    bindTransform.Into(data.bindTransform);
    position.Into(data.Position);
    direction.Into(data.Direction);
    startRotationNotCombieToDirection.Into(data.startRotationNotCombieToDirection);
    speed.Into(data.Speed);
    lifeTime.Into(data.lifeTime);
    maxHeight.Into(data.maxHeight);
    targetPoint.Into(data.targetPoint);
    returnAddSpeed.Into(data.returnAddSpeed);
    offsetRange.Into(data.offsetRange);
    chasingDelay.Into(data.chasingDelay);
    // The input and the field have different names here, as they do for startAngle, which fills
    // startTimeElapsed, and angleDelta, which fills multiStartAngleDelta.
    chasingRotateSpeed.Into(data.chasingTargetRotationSpeed);
    rotateRadiusValue.Into(data.rotateRadiusValue);
    // A rule gives the curve as an ID but the settings hold the curve itself, so it has to be
    // looked up. The test keeps the default curve when the input is omitted, so the 0 is never
    // looked up in its place.
    if (rotateCurveID) data.rotateCurve = CurveByID(rotateCurveID.Or(0));
    rotateAngleSpeed.Into(data.rotateAngleSpeed);
    startOffset.Into(data.startOffset);
    startAngle.Into(data.startTimeElapsed);
    angleDelta.Into(data.multiStartAngleDelta);
    return data;
}

NODE(RotateSettings, RotateData, "", Maybe<Direction> rotateVec, Maybe<Direction> flipVec, Maybe<bool> isNeedFlip) {
    ProjectileComponent_RotateData data;
    rotateVec.Into(data.rotateVec);
    flipVec.Into(data.flipVec);
    isNeedFlip.Into(data.isNeedFlipX);
    return data;
}

}  // namespace tallivar::rules
