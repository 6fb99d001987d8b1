#pragma once

// Searches for targets by distance instead of contact, for chains, splash damage and heals.
#include "engine/core/Math.h"
#include "game/assets/Loan.h"
#include "game/common/SimplePool.h"

namespace tallivar {

class BattleObjectTrigger;
class CharacterTotalController;

// True if the character is alive and not hidden.
bool CanBeTargeted(const CharacterTotalController& total);

// Returns all characters within the radius on the ground that can be targeted and that the volume affects.
Scratch<Loan<CharacterTotalController>> TargetsWithin(const BattleObjectTrigger& volume, Vec3 centre, float radius);

}  // namespace tallivar
