#pragma once

#include <span>

#include "engine/physics/Sensors.h"

namespace tallivar {

class CharacterTotalController;

// What decides between enemies. Health includes the shield.
struct AimCandidate {
    float squaredDistance = 0;
    float health = 0, maxHealth = 0;
    bool facesSameWay = false;  // as the one who aims
};

// The index of the nearest, or -1. Of equally near ones it prefers the weaker, and then one that faces away.
int SelectEnemy(std::span<const AimCandidate> candidates);

// Among what a sensor has found: the enemy in front of the owner that can be hurt and wins `SelectEnemy`. Null if there is none.
CharacterTotalController* ChooseAimTarget(const CharacterTotalController& owner, std::span<const SensorSignal> detections);

}  // namespace tallivar
