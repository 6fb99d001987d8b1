/*
 * Chooses, turns and tests positions and directions on the ground. The turning functions treat z
 * as the second coordinate and hand the work to the x-y functions of Angles.h, or use the same
 * sine and cosine. The random functions draw from the shared Random, so the number and order of
 * their draws affect what later callers get. Room queries work on the painted cells of a MoveMap,
 * and the sector query narrows down what a physics overlap finds.
 */
#include "game/common/geometry/Ground.h"

#include "engine/core/Random.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/MoveMap.h"
#include "engine/physics/Physics.h"
#include "game/common/geometry/Angles.h"
#include "game/common/text/Text.h"

namespace tallivar {
namespace {

constexpr float heightOfRandomPlaces = 0.1f;

// Searches the cells on Bresenham's line, including both ends.
std::optional<Vec2Int> FirstPaintedCell(const MoveMap& map, Vec2Int cell, Vec2Int end) {
    // Example from (0, 0) to (2, 1): the error starts at 1, the first pass moves only x to (1, 0),
    // and the second moves both axes to (2, 1).
    const Vec2Int span = glm::abs(end - cell);
    const Vec2Int step(end.x > cell.x ? 1 : -1, end.y > cell.y ? 1 : -1);
    int error = span.x - span.y;
    while (!map.IsPainted(cell)) {
        // The end is compared only after its own cell has been tested, so the last cell is
        // searched too.
        if (cell == end) return std::nullopt;
        // Both tests below must use the error from before this step, so it is stored before the
        // first of them changes it.
        const int doubled = 2 * error;
        if (doubled > -span.y) {
            error -= span.y;
            cell.x += step.x;
        }
        if (doubled < span.x) {
            error += span.x;
            cell.y += step.y;
        }
    }
    return cell;
}

}  // namespace

Vec3 RandomOffset(float radius, bool needY) {
    Random& dice = The<Random>();
    Vec3 offset;
    // Separate statements fix the order of the draws. As arguments of one call they could be
    // evaluated in any order.
    offset.x = dice.Range(-radius, radius);
    if (needY) offset.y = dice.Range(-radius, radius);
    offset.z = dice.Range(-radius, radius);
    return offset;
}

Vec3 GetRandomPos(Vec3 startPos, float radius, bool needY) {
    Vec3 position = startPos + RandomOffset(radius, needY);
    if (!needY) position.y = heightOfRandomPlaces;
    return position;
}

Vec3 GetRandomFixedDistancePos(Vec3 startPos, float radius) {
    return RemoveY(startPos) + AngleToDirection(The<Random>().Range(0.f, 360.f)) * radius;
}

Vec3 RandomDirection() {
    // The offset comes from a square, so directions towards its corners are somewhat more likely
    // than those along the axes.
    const Vec3 direction = Normalised(RandomOffset(1, false));
    return direction == Vec3(0) ? Vec3(1, 0, 0) : direction;
}

Vec3 RotateAroundYAxis(Vec3 direction, float angle) {
    // Rotation2Point turns the first axis towards the second, here +x towards +z. The minus sign
    // makes a positive angle turn +x towards -z instead.
    const Vec2 turned = Rotation2Point({direction.x, direction.z}, -angle);
    return {turned.x, direction.y, turned.y};
}

Vec3 AngleToDirection(float angle) { return {std::cos(Radians(angle)), 0, std::sin(Radians(angle))}; }

float GetYRotationAngle3D(Vec3 direction) {
    const Vec3 flat = Normalised(RemoveY(direction));
    // Adding zero turns -0 into 0, so that left is always 180 and never -180.
    return GetZRotationAngle2D({flat.x, flat.z + 0.f});
}

float ClockwiseAngleFromRight(Vec3 targetDir) { return RotationBetween360(GetYRotationAngle3D(targetDir)); }

std::vector<Vec3> GenerateBulletSpread(Vec3 forwardDir, int bulletCount, float angleStep) {
    const float middle = GetYRotationAngle3D(forwardDir);
    std::vector<Vec3> directions;
    for (int bullet = 0; bullet < bulletCount; ++bullet) {
        // The fan is centred on the middle angle: with a step of 10, three bullets get -10, 0 and
        // 10, and four get -15, -5, 5 and 15. The directions are flat, whatever the height of
        // `forwardDir`.
        directions.push_back(AngleToDirection(middle + (bullet - (bulletCount - 1) * 0.5f) * angleStep));
    }
    return directions;
}

Vec3 ClampDir(Vec3 dir, float limitAngle, float facingSign, float& rAngle) {
    const Vec3 aim = Normalised(RemoveY(dir));
    const Vec3 facing = Normalised(Vec3(facingSign, 0, 0));
    const float angle = AngleBetween(aim, facing);
    // AngleBetween has no sign, so the side comes from z. The sign follows RotateAroundYAxis:
    // facing right and aiming 50 degrees towards +z with a limit of 30, `rAngle` becomes -30, and
    // the result is +x turned 30 degrees towards +z.
    const float side = aim.z * facing.x <= 0 ? 1 : -1;
    rAngle = side * std::min(angle, limitAngle);
    return angle > limitAngle ? RotateAroundYAxis(facing, rAngle) : aim;
}

bool TryParse(std::string_view input, Vec3& result) {
    result = {};
    input = Trimmed(input);
    // Parentheses are removed only as a pair.
    if (input.starts_with('(') && input.ends_with(')')) input = input.substr(1, input.size() - 2);
    const std::vector<std::string_view> parts = SplitText(input, ',');
    if (parts.size() != 3) return false;

    const std::optional<float> x = TryToFloat(parts[0]), y = TryToFloat(parts[1]), z = TryToFloat(parts[2]);
    if (!x || !y || !z) return false;
    result = {*x, *y, *z};
    return true;
}

bool TryClampToFilledTile(const MoveMap* map, Vec3 worldPos, Vec3& clampedWorldPos, std::optional<Vec2Int> centreCell) {
    // Set first, so that every early return and a search without a result leave the position
    // unchanged. `worldPos` is a copy, so a caller may pass the same variable for both.
    clampedWorldPos = worldPos;
    if (!map) return false;
    const Vec2Int start = map->CellAt(RemoveY(worldPos));
    if (map->IsPainted(start)) return true;

    const Vec2Int end = centreCell ? *centreCell : map->CellAt(map->WorldBounds().Centre());
    if (const std::optional<Vec2Int> cell = FirstPaintedCell(*map, start, end)) {
        const Vec3 middle = map->MiddleOf(*cell);
        clampedWorldPos = {middle.x, worldPos.y, middle.z};
    }
    // False even if a cell was found: the result tells about the original position, not about the
    // clamped one.
    return false;
}

Scratch<Ref<Collider>> GetCollidersInSectorRecyclable(Vec3 origin, Vec3 direction, float angle, float distance, LayerMask layerMask) {
    Scratch<Collider*> inReach;
    Physics::OverlapAll(PlacedShape::Sphere(origin, distance), *inReach, layerMask);

    const Vec3 ahead = Normalised(RemoveY(direction));
    Scratch<Ref<Collider>> inSector;
    for (Collider* collider : inReach) {
        const Vec3 towards = RemoveY(collider->GetObject().Position() - origin);
        // The opening angle is split evenly, so 90 allows 45 degrees to each side. The object's
        // position decides, not the collider's shape, and differences in height don't count.
        if (!Equal(towards, Vec3(0)) && AngleBetween(ahead, Normalised(towards)) <= angle / 2) inSector->push_back(collider);
    }
    return inSector;
}

}  // namespace tallivar
