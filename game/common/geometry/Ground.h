#pragma once

// Places and directions on the ground, which is spanned by x and z:
//   flattening   RemoveY
//   by chance    RandomOffset, GetRandomPos, GetRandomFixedDistancePos, RandomDirection
//   turning      RotateAroundYAxis, AngleToDirection, GetYRotationAngle3D, ClockwiseAngleFromRight, GenerateBulletSpread, ClampDir
//   reading      TryParse
//   the room     TryClampToFilledTile, GetCollidersInSectorRecyclable

#include <optional>
#include <string_view>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "game/common/SimplePool.h"

namespace tallivar {

class Collider;
class MoveMap;

inline Vec3 RemoveY(Vec3 vec) { return {vec.x, 0, vec.z}; }

// Both draw within a square, or with `needY` a cube: x, y, z in that order. Without it the offset has no height, and the position
// lies 0.1 above the ground, wherever it started.
Vec3 RandomOffset(float radius, bool needY);
Vec3 GetRandomPos(Vec3 startPos, float radius, bool needY = false);
// On a circle on the ground.
Vec3 GetRandomFixedDistancePos(Vec3 startPos, float radius);
// Always of length 1.
Vec3 RandomDirection();

// A positive turn takes +x towards -z.
Vec3 RotateAroundYAxis(Vec3 direction, float angle);
// These three count the other way round, from +x towards +z: within (-180, 180], and within [0, 360). Straight up or down is 0.
Vec3 AngleToDirection(float angle);
float GetYRotationAngle3D(Vec3 direction);
float ClockwiseAngleFromRight(Vec3 targetDir);
// A fan of directions, `angleStep` apart, with `forwardDir` in its middle.
std::vector<Vec3> GenerateBulletSpread(Vec3 forwardDir, int bulletCount, float angleStep);

// Keeps an aim within `limitAngle` of the way a character faces: +1 is right, -1 left. `rAngle` is the turn from the facing to the result.
Vec3 ClampDir(Vec3 dir, float limitAngle, float facingSign, float& rAngle);

// Exactly three numbers between commas, in brackets or not. Anything else leaves zero.
bool TryParse(std::string_view input, Vec3& result);

// Answers whether the position was on a painted cell already. If not, `clampedWorldPos` is the middle of the first painted cell on the
// way to the centre, at the same height, or stays where it was if there is none.
bool TryClampToFilledTile(const MoveMap* map, Vec3 worldPos, Vec3& clampedWorldPos, std::optional<Vec2Int> centreCell = std::nullopt);

// What touches the sphere and has its object within the opening `angle`. What stands right on the origin has no direction, and is left out.
Scratch<Ref<Collider>> GetCollidersInSectorRecyclable(Vec3 origin, Vec3 direction, float angle, float distance, LayerMask layerMask);

}  // namespace tallivar
