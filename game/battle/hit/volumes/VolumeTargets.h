#pragma once

// Targets by distance instead of by contact: for chains, splashes and heals.
#include "engine/core/Math.h"
#include "game/assets/Loan.h"
#include "game/common/SimplePool.h"

namespace tallivar {

class BattleObjectTrigger;
class CharacterTotalController;

// Alive and not hidden.
bool CanBeTargeted(const CharacterTotalController& total);

// All who can be targeted, have a tag that the volume may act on, and stand within the radius on the ground.
Scratch<Loan<CharacterTotalController>> TargetsWithin(const BattleObjectTrigger& volume, Vec3 centre, float radius);

}  // namespace tallivar
