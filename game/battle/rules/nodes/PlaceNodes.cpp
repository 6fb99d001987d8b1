// Nodes for positions, directions and transforms. If the source of a position is missing, the result is the middle of the room, and for a
// direction it is "right".
#include "engine/animation/figures/StateFigure.h"
#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/ProjectileUtility.h"
#include "game/battle/rules/AddTriggerBehaviour.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/Calculation.h"
#include "game/battle/rules/language/Access.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar::rules {
namespace {

const Vec3 rightwards(1, 0, 0);

bool IsZeroVector(Vec3 vector) { return Equal(vector, Vec3()); }
// Replaces only the zero vector. Other directions keep their length.
Vec3 OrRight(Vec3 direction) { return IsZeroVector(direction) ? rightwards : direction; }

Vec3 RoomMiddle() { return NeedRoom().GetObject().Position(); }
Vec3 PlaceOrRoomMiddle(const Component* thing) { return Present(thing) ? thing->GetObject().Position() : RoomMiddle(); }

// The result starts as the point itself, so if the clamp writes nothing, the point comes back
// unchanged.
Vec3 KeptOnMoveMap(Vec3 point) {
    Vec3 kept = point;
    TryClampToFilledTile(NeedRoom().moveMap.Get(), point, kept);
    return kept;
}

// Only a missing character gives "right". Two characters at the same spot give the zero vector,
// and otherwise the length is their distance: from (1, 0, 2) to (4, 0, 6) it is (3, 0, 4).
Vec3 WayBetween(const CharacterTotalController* from, const CharacterTotalController* to) {
    return Present(from) && Present(to) ? to->Position() - from->Position() : rightwards;
}

Vec3 WalkOf(const CharacterTotalController& unit) {
    const Vec2 push = Need(unit.Motor()).CacheHasDirPushVec();
    // The motor works in two dimensions, so its y becomes z on the ground: (0.5, -1) turns into
    // (0.5, 0, -1).
    return {push.x, 0, push.y};
}

enum class Pick { Nearest, Farthest, Random };

// Finds an enemy of the unit. The nearest one is first searched on the side that the unit faces.
const CharacterTotalController* EnemyOf(const CharacterTotalController* unit, Pick pick) {
    using Search = CharacterTotalControllerUtility;
    // A missing unit looks like a unit without enemies to the callers, which then use their own
    // fallback.
    if (!Present(unit)) return nullptr;
    if (pick == Pick::Random) return Search::GetRandomEnemy(*unit);
    return pick == Pick::Nearest ? Search::GetFacingNearestEnemyOrNearest(*unit) : Search::GetFarthestEnemy(*unit);
}

// Finds an enemy of the unit on the object, or otherwise of the projectile on the object.
const CharacterTotalController* EnemyOfObject(const SceneObject& object, Pick pick) {
    // Goes on to the projectile both if the object has no unit and if its unit finds no enemy.
    if (const CharacterTotalController* enemy = EnemyOf(object.Get<CharacterTotalController>(), pick)) return enemy;
    const ProjectileBase* projectile = object.Get<ProjectileBase>();
    if (!projectile) return nullptr;
    // Expects Nearest or Farthest, the only picks that the nodes pass for objects. Anything but
    // Nearest is treated as Farthest.
    return pick == Pick::Nearest ? ProjectileUtility::GetFacingNearestEnemyOrNearest(projectile)
                                 : ProjectileUtility::GetFarthestEnemy(projectile);
}

Vec3 WayToEnemy(const CharacterTotalController* unit, Pick pick) { return WayBetween(unit, EnemyOf(unit, pick)); }

// The vector from the object to an enemy. Without an enemy it is the position of the room, used as a direction.
Vec3 WayFromObjectToEnemy(const SceneObject& object, Pick pick) {
    const CharacterTotalController* enemy = EnemyOfObject(object, pick);
    const AddTriggerBehaviour* behaviour = object.Get<AddTriggerBehaviour>();
    // As a last resort, the unit that the behaviour handles does the search. The vector still
    // begins at the object and not at that unit.
    if (!enemy && behaviour) enemy = EnemyOf(behaviour->HandleTotal(), pick);
    return enemy ? enemy->Position() - object.Position() : RoomMiddle();
}

}  // namespace

// Transforms
NODE(Transform, UnitTransform, "单位的根Transform", In<Unit> unit) { return &Need(unit()).GetObject(); }
NODE(Transform, UnitPoint, "单位的点Transform", In<Unit> unit, In<String> pointName) {
    return &Need(Need(unit()).pointManager).GetPoint(pointName());
}
NODE(Transform, CurrentProjectileTransform, "当前投射物的根Transform") { return &Need(event.projectile).GetObject(); }
NODE(Transform, AddTriggerGameObjectTransform, "添加触发器脚本物体的Transform") {
    // Falls back on the room's object, so the rule gets a transform even if the event names no
    // object.
    return event.parentGO ? event.parentGO.Get() : &NeedRoom().GetObject();
}

// Positions of objects
NODE(Position, UnitPosition, "单位的位置", In<Unit> unit) { return PlaceOrRoomMiddle(unit()); }
NODE(Position, ProjectilePosition, "投射物位置", In<Projectile> projectile) { return PlaceOrRoomMiddle(projectile()); }
// Uses the room that is passed in, while the fallback RoomMiddle takes the one from NeedRoom.
NODE(Position, RoomCenter, "房间的中心位置", In<Room> room) { return Need(room()).GetObject().Position(); }
NODE(Position, AddTriggerGameObjectPosition, "添加触发器脚本物体的位置") {
    // The trigger context is required. Only a missing behaviour leads to the middle of the room.
    return PlaceOrRoomMiddle(Need(event.triggerContext).FromAddTriggerBehaviour.Get());
}

// Positions of enemies
NODE(Position, NearestEnemy, "距离最近的敌人位置", In<Unit> unit) { return PlaceOrRoomMiddle(EnemyOf(unit(), Pick::Nearest)); }
NODE(Position, FarthestEnemy, "距离最远的敌人位置", In<Unit> unit) { return PlaceOrRoomMiddle(EnemyOf(unit(), Pick::Farthest)); }
NODE(Position, RandomEnemy, "随机敌人位置", In<Unit> unit) { return PlaceOrRoomMiddle(EnemyOf(unit(), Pick::Random)); }
NODE(Position, NearestGameObjectEnemy, "距离物体最近的敌人位置", In<Transform> trans) {
    // A missing transform is accepted here and leads to the middle of the room, whereas
    // FarthestGameObjectEnemy requires one.
    const SceneObject* object = Present(trans());
    return PlaceOrRoomMiddle(object ? EnemyOfObject(*object, Pick::Nearest) : nullptr);
}
NODE(Position, FarthestGameObjectEnemy, "", In<Transform> trans) { return PlaceOrRoomMiddle(EnemyOfObject(Need(trans()), Pick::Farthest)); }

// Computed positions. The last two are limited to walkable cells
NODE(Position, Position_SplitRealValue, "位置实际值(分开填)", In<float> x, In<float> y, In<float> z) { return Vec3{x(), y(), z()}; }
NODE(Position, DirectionToPosition, "方向转换为位置", In<Direction> direction1) { return direction1(); }
NODE(Position, PositionCalculation, "位置计算式", In<Position> dirParam1, ValueCalculation cal, In<Position> dirParam2,
     Maybe<bool> needClamp) {
    // Stored first because C++ doesn't fix the order in which arguments are evaluated. Inputs can
    // draw random numbers, so the order can change the result. Other nodes with two inputs do the
    // same.
    const Vec3 first = dirParam1();
    const Vec3 result = Calculation::Cal(cal, first, dirParam2());
    // Clamping is the default: a rule has to pass false to get a point outside the walkable cells.
    return needClamp.Or(true) ? KeptOnMoveMap(result) : result;
}
NODE(Position, PositionOffset, "以特定位置的偏移", In<Position> position, In<float> xOffset, In<float> yOffset, In<float> zOffset) {
    const Vec3 start = position();
    // There is no switch as in PositionCalculation, so the result is clamped in every case.
    return KeptOnMoveMap(start + Vec3{xOffset(), yOffset(), zOffset()});
}

// Computed directions
NODE(Direction, Direction_SplitRealValue, "方向实际值(分开填)", In<float> x, In<float> y, In<float> z) { return Vec3{x(), y(), z()}; }
NODE(Direction, PositionToDirection, "位置转换为方向", In<Position> position1) { return position1(); }
NODE(Direction, NormalizeDirection, "方向归一化的结果", In<Direction> direction) { return Normalised(direction()); }
NODE(float, DirectionToAngle, "计算方向与正右的夹角", In<Direction> value) { return ClockwiseAngleFromRight(value()); }
NODE(Direction, PositionToPositionDirection, "从位置到位置的方向", In<Position> position1, In<Position> position2) {
    const Vec3 from = position1();
    return Normalised(position2() - from);
}
NODE(Direction, DirectionCalculation, "方向计算式", In<Direction> dirParam1, ValueCalculation cal, In<Direction> dirParam2) {
    const Vec3 first = dirParam1();
    return Calculation::Cal(cal, first, dirParam2());
}
NODE(Direction, DirectionOffset, "指定方向顺时针偏移", In<Direction> unit, In<float> offset) {
    const Vec3 direction = unit();
    // Without a direction the offset is ignored: a zero vector with an offset of 90 gives "right"
    // itself, not "right" turned by 90 degrees.
    return IsZeroVector(direction) ? rightwards : RotateAroundYAxis(direction, offset());
}
// Draws a point from a square on the ground and normalises it. OrRight covers the draw that lands
// on zero.
NODE(Direction, RandomDir, "随机方向") { return OrRight(Normalised(Vec3{Range(-1.f, 1.f), 0, Range(-1.f, 1.f)})); }

// Limits the direction to a cone on the ground, `angle` degrees to each side of the base.
NODE(Direction, ClampDir, "将方向限制到指定角度区间内", In<Direction> baseDir, In<Direction> dir, In<float> angle) {
    // Height is removed from both directions, so the angle is measured on the ground. A base that
    // is zero or points straight up becomes "right".
    const Vec3 base = OrRight(Normalised(RemoveY(baseDir()))), wanted = RemoveY(dir());
    const float most = angle();
    // With nothing to limit, the middle of the cone is the answer.
    if (IsZeroVector(wanted)) return base;
    if (AngleBetween(base, wanted) <= most) return Normalised(wanted);
    // The sign tells on which side of the base the wanted direction lies. For base (1, 0, 0) and
    // wanted (0, 0, -1) it is 0 * 0 - 1 * -1 = 1, so clockwise, and with an angle of 30 the base
    // is turned 30 degrees that way. Exactly opposite directions give 0 and also go clockwise.
    const bool liesClockwise = base.z * wanted.x - base.x * wanted.z >= 0;
    return Normalised(RotateAroundYAxis(base, liesClockwise ? most : -most));
}

// Directions of movement and facing. None of them is normalised
NODE(Direction, FacingDir, "正对面朝方向", In<Unit> unit) {
    const CharacterTotalController& total = Need(unit());
    // The result isn't used. The line only insists that the unit has an animator.
    Need(total.skeletonAnimator);
    return rightwards * total.Facing();
}
// A unit that isn't walking has a zero push vector, which OrRight turns into "right".
NODE(Direction, MoveDir, "单位移动方向", In<Unit> unit) { return OrRight(WalkOf(Need(unit()))); }
NODE(Direction, ProjectileFaceDirection, "投射物朝向", In<Projectile> projectile) {
    const SceneObject& object = Need(projectile()).GetObject();
    // A negative x scale turns the direction round. The scale also changes the length: with -2 the
    // vector is twice as long and points the other way.
    return RemoveY(object.Right()) * object.LocalScale().x;
}
NODE(Direction, AddTriggerGOMoveDir, "AddTrigger附着的物体的移动方向") {
    // The movement recorded in the event comes first, and the trigger context is only needed
    // without it. After that the behaviour's default unit goes before a projectile on the same
    // object.
    if (event.parentGOMoveDeltaDirection) return *event.parentGOMoveDeltaDirection;
    if (const Ref<AddTriggerBehaviour>& behaviour = Need(event.triggerContext).FromAddTriggerBehaviour) {
        // Passed on without OrRight, so unlike in MoveDir a unit that stands still gives the zero
        // vector.
        if (behaviour->defaultTotal) return WalkOf(*behaviour->defaultTotal);
        if (const ProjectileBase* projectile = behaviour->Get<ProjectileBase>()) return projectile->MoveDir();
    }
    Log::ErrorOnce("获取AddTrigger附着的物体的移动方向没找到");  // the rule has no object that moves
    return rightwards;
}

// The vector to a character, not normalised
NODE(Direction, FromUnitToUnit, "从单位到另一个单位的方向", In<Unit> fromUnit, In<Unit> toUnit) {
    // Read before the call so that fromUnit is evaluated ahead of toUnit.
    const CharacterTotalController* from = fromUnit();
    return WayBetween(from, toUnit());
}
// If the unit or its enemy is missing, WayBetween answers "right".
NODE(Direction, NearestTargetUnit, "最近的敌人位置", In<Unit> unit) { return WayToEnemy(unit(), Pick::Nearest); }
NODE(Direction, RandomTargetUnit, "随机单位方向", In<Unit> unit) { return WayToEnemy(unit(), Pick::Random); }
NODE(Direction, FarthestTargetUnit, "最远的敌人位置", In<Unit> unit) {
    // The unit is required here, while the nearest and random variants accept a missing one.
    const CharacterTotalController* enemy = EnemyOf(&Need(unit()), Pick::Farthest);
    return enemy ? WayBetween(unit(), enemy) : rightwards;
}
NODE(Direction, NearestGameObjectTargetUnit, "离物体最近的敌人位置", In<Transform> trans) {
    const SceneObject* object = Present(trans());
    // "Right" stands only for a missing object. An object without an enemy gets the fallback of
    // WayFromObjectToEnemy.
    return object ? WayFromObjectToEnemy(*object, Pick::Nearest) : rightwards;
}
NODE(Direction, FarthestGameObjectTargetUnit, "离物体最远的敌人位置", In<Transform> trans) {
    // Requires the transform, unlike the nearest variant above.
    return WayFromObjectToEnemy(Need(trans()), Pick::Farthest);
}

}  // namespace tallivar::rules
