#pragma once

// Searches for targets by distance instead of contact, for chains, splash damage and heals.
#include "engine/core/Math.h"
#include "game/assets/Loan.h"
#include "game/common/SimplePool.h"

namespace tallivar {

class BattleObjectTrigger;
class CharacterTotalController;

// Returns whether the character is alive and not hidden by `CharacterStatus::isHide`.
bool CanBeTargeted(const CharacterTotalController& total);

// Returns all characters within the radius that the volume affects and that `CanBeTargeted` accepts. Heights are ignored.
Scratch<Loan<CharacterTotalController>> TargetsWithin(const BattleObjectTrigger& volume, Vec3 centre, float radius);

}  // namespace tallivar
