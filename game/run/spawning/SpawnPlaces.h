#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Where a creature may appear: around the source, on the current room's walkable cells, clear of walls and props, in the source's sight,
// and rather on the open side of the room. Both always find a place, if need be nearer than asked. Heights are 0.
Vec3 FindWaveSpawnPlace(Vec3 source, float distanceMin, float distanceMax);
Vec3 FindTideSpawnPlace(Vec3 source, float distanceMin, float distanceMax);

// The place itself, or the first on the way to the room's middle where the creature's body touches no wall or prop that would stop it.
Vec3 MakeRoomFor(const CharacterTotalController& creature, Vec3 place);

// How much a place is preferred: far from the source, far from the walls, and away from the wall at which the source stands.
float SpawnPlaceWeight(Vec3 source, Vec3 place, const Bounds& room, float distanceMax);

}  // namespace tallivar
