#pragma once

#include <span>

#include "engine/physics/Sensors.h"

namespace tallivar {

class CharacterTotalController;

// The properties by which a target is selected from several enemies. Health includes the shield.
struct AimCandidate {
    float squaredDistance = 0;
    float health = 0, maxHealth = 0;
    bool facesSameWay = false;  // whether the enemy faces the same way as the character that aims
};

// Returns the index of the nearest enemy, or -1 if there is none. At equal distance it prefers the one with less health, and then one that
// faces away.
int SelectEnemy(std::span<const AimCandidate> candidates);

// Applies `SelectEnemy` to the enemies that a sensor has detected, if they are in front of the owner and can be damaged. Null if there is
// none.
CharacterTotalController* ChooseAimTarget(const CharacterTotalController& owner, std::span<const SensorSignal> detections);

}  // namespace tallivar
