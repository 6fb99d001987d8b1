#pragma once

// Positions and directions on the ground, which is the x-z plane:
//   flattening   RemoveY
//   random       RandomOffset, GetRandomPos, GetRandomFixedDistancePos, RandomDirection
//   turning      RotateAroundYAxis, AngleToDirection, GetYRotationAngle3D, ClockwiseAngleFromRight, GenerateBulletSpread, ClampDir
//   parsing      TryParse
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

// `RandomOffset` and `GetRandomPos` choose a random point in a square, or in a cube if `needY` is set. `radius` is half its side. The
// random numbers are used in the order x, y, z. Without `needY` the offset's height is 0, and the position's height is 0.1, whatever that
// of `startPos`.
Vec3 RandomOffset(float radius, bool needY);
Vec3 GetRandomPos(Vec3 startPos, float radius, bool needY = false);
// Returns a random point on the circle with this radius around `startPos`, at height 0.
Vec3 GetRandomFixedDistancePos(Vec3 startPos, float radius);
// Returns a random direction on the ground, with length 1.
Vec3 RandomDirection();

// Rotates a direction around the vertical axis, by an angle in degrees. A positive angle turns +x towards -z.
Vec3 RotateAroundYAxis(Vec3 direction, float angle);
// Convert between angles in degrees and directions on the ground. Angles count from +x towards +z, unlike those of `RotateAroundYAxis`.
// `GetYRotationAngle3D` returns one in (-180, 180], `ClockwiseAngleFromRight` in [0, 360). A vertical direction gives 0.
Vec3 AngleToDirection(float angle);
float GetYRotationAngle3D(Vec3 direction);
float ClockwiseAngleFromRight(Vec3 targetDir);
// Returns a fan of directions around `forwardDir`, with `angleStep` degrees between neighbours.
std::vector<Vec3> GenerateBulletSpread(Vec3 forwardDir, int bulletCount, float angleStep);

// Limits a direction to `limitAngle` degrees from the side that a character faces: +1 is right, -1 is left. `rAngle` receives the angle
// from that side to the result.
Vec3 ClampDir(Vec3 dir, float limitAngle, float facingSign, float& rAngle);

// Reads exactly three numbers separated by commas, with or without parentheses. Any other text gives zero.
bool TryParse(std::string_view input, Vec3& result);

// Returns whether the position is on a walkable cell of the room's floor. If not, `clampedWorldPos` is set to the middle of the first such
// cell on the line to the floor's centre or to `centreCell`, at the same height. If there is none, it is set to `worldPos`.
bool TryClampToFilledTile(const MoveMap* map, Vec3 worldPos, Vec3& clampedWorldPos, std::optional<Vec2Int> centreCell = std::nullopt);

// Returns colliders that touch the sphere with the radius `distance` around `origin`, and whose objects are inside the sector with this
// opening `angle`, in degrees. Objects exactly at the origin have no direction and are ignored.
Scratch<Ref<Collider>> GetCollidersInSectorRecyclable(Vec3 origin, Vec3 direction, float angle, float distance, LayerMask layerMask);

}  // namespace tallivar
