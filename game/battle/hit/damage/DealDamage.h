#pragma once

#include <optional>

#include "game/battle/hit/damage/BeHurtInfo.h"

namespace tallivar {

class BaseEnhanceTemplate;
class BattleObjectTrigger;

// The damage template with a plain value: no critical hits, no push, no sound.
constexpr int directDamageID = 1;

// Deals a hit without a contact, for rules and splash damage. It uses the damage template `id` of
// `DamageBattleComponentPrefabConfigManager`, as if it were part of `volume`, and hits the target's first hurt body. `value` only applies
// to templates with a fixed amount. Returns an empty value for an unknown id.
std::optional<BeHurtInfo> DealDamage(int id, BattleObjectTrigger& volume, CharacterTotalController& target, float value,
                                     BaseEnhanceTemplate* fromEnhance = nullptr);

}  // namespace tallivar
