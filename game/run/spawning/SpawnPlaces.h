#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Return a place for a new creature around the source, which is usually the hero: on the walkable cells of the current room, clear of walls
// and props, and visible from the source. If the source is near a wall, places away from that wall are preferred. There is always a result,
// if necessary closer than requested. Its height is 0.
Vec3 FindWaveSpawnPlace(Vec3 source, float distanceMin, float distanceMax);
Vec3 FindTideSpawnPlace(Vec3 source, float distanceMin, float distanceMax);

// Returns the place itself, or the first one on the way to the room's centre where no wall or prop blocks the creature's body.
Vec3 MakeRoomFor(const CharacterTotalController& creature, Vec3 place);

// The weight of a place in the random choice. It grows with the distance from the walls, and with that from the source up to `distanceMax`.
// The source is usually the hero. If it is near a wall, the weight is also higher on the side away from that wall.
float SpawnPlaceWeight(Vec3 source, Vec3 place, const Bounds& room, float distanceMax);

}  // namespace tallivar
