#include "game/battle/character/motion/HoldMotors.h"

#include <optional>

#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

void HoldMotors(bool hold) {
    constexpr int priority = 2;
    TimeScaleManager::SetTimeScale(TimeScaleTag::Motor, hold ? std::optional(0.f) : std::nullopt, priority);
}

}  // namespace tallivar
