#pragma once

#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class BattleObjectTrigger;

// Lists the volumes of a character.
class TriggerManager final : public Component {
public:
    // Those on its object and below it, active or not.
    std::vector<BattleObjectTrigger*> Triggers() const;
};

}  // namespace tallivar
