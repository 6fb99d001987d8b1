#pragma once

#include <optional>

#include "game/battle/hit/damage/BeHurtInfo.h"

namespace tallivar {

class BaseEnhanceTemplate;
class BattleObjectTrigger;

// The damage template that is a plain value: no crit, no push, no sound.
constexpr int directDamageID = 1;

// One hit without a contact, for rules and splashes: by the damage template `id` of `DamageBattleComponentPrefabConfigManager`, as if from
// the attacker's volume, on the target's first hurt body. Only a value component uses `value`. None for an unknown id.
std::optional<BeHurtInfo> DealDamage(int id, BattleObjectTrigger& volume, CharacterTotalController& target, float value,
                                     BaseEnhanceTemplate* fromEnhance = nullptr);

}  // namespace tallivar
