#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class BeHealedBattleComponent;
class HealingBattleComponent;

// The data of a heal by a volume. Listeners get a reference that is valid during the call.
struct BeHealedInfo {
    Ref<HealingBattleComponent> heal;
    Ref<BeHealedBattleComponent> beHealed;
    float oriHp = 0;
    float value = 0;  // health to restore, before the target's bonuses and its maximum health apply
};

}  // namespace tallivar
