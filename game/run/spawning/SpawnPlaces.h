#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Return a place for a new creature around the source: on the walkable cells of the current room, clear of walls and props, visible from
// the source, and preferably on the open side of the room. There is always a result, if necessary closer than requested. Its height is 0.
Vec3 FindWaveSpawnPlace(Vec3 source, float distanceMin, float distanceMax);
Vec3 FindTideSpawnPlace(Vec3 source, float distanceMin, float distanceMax);

// Returns the place itself, or the first one on the way to the room's centre where no wall or prop blocks the creature's body.
Vec3 MakeRoomFor(const CharacterTotalController& creature, Vec3 place);

// The weight of a place in the random choice. It is higher far from the source, far from the walls, and away from the wall near the source.
float SpawnPlaceWeight(Vec3 source, Vec3 place, const Bounds& room, float distanceMax);

}  // namespace tallivar
