#pragma once

#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/FSMManager.h"

namespace tallivar {

class GraphValue;

// Presses a skill's button once, if the character is idle. The state has no id, so only code can use it.
class SetAnimParamState final : public FSMState {
public:
    void EnterState(const GraphValue& value) override {
        if (Driver().IsInStateTagged("idle")) Driver().Down(Driver().SkillButton(TextOf(value)));
    }
};

}  // namespace tallivar
