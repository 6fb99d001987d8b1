#pragma once

#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class BattleObjectTrigger;

// Finds the volumes of a character: its attack volumes and hurt bodies.
class TriggerManager final : public Component {
public:
    // Returns all volumes at and below this object, including inactive ones.
    std::vector<BattleObjectTrigger*> Triggers() const;
};

}  // namespace tallivar
