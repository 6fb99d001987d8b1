#pragma once

#include <optional>

#include "game/battle/hit/damage/BeHurtInfo.h"

namespace tallivar {

class BaseEnhanceTemplate;
class BattleObjectTrigger;

// The id of the damage template for a plain value: no critical hits, no push, no sound.
constexpr int directDamageID = 1;

// Hits the target's first hurt body without a contact, for example for rules and splash damage. `id` selects the kind of damage from
// `DamageBattleComponentPrefabConfigManager`, and `volume` determines the attacker. `value` is the damage, but only applies to kinds with a
// fixed amount. Returns an empty value for an unknown id.
std::optional<BeHurtInfo> DealDamage(int id, BattleObjectTrigger& volume, CharacterTotalController& target, float value,
                                     BaseEnhanceTemplate* fromEnhance = nullptr);

}  // namespace tallivar
