#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class BeHealedBattleComponent;
class HealingBattleComponent;

// The record of one heal by a volume. Listeners get a reference that lasts for their call.
struct BeHealedInfo {
    Ref<HealingBattleComponent> heal;
    Ref<BeHealedBattleComponent> beHealed;
    float oriHp = 0;
    float value = 0;  // what was offered, before the target's bonuses and its maximum
};

}  // namespace tallivar
