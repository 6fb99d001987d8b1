#pragma once

#include "engine/animation/machines/StateBehaviour.h"

namespace tallivar {

class CharacterTotalController;
class SkillStateBehaviour;

// Describes the state that calls a skill's step. All fields are empty if a skill is released without a state.
struct SkillArgs {
    StateMachine* machine = nullptr;
    StateInfo state;
    int layer = 0;
    SkillStateBehaviour* behaviour = nullptr;
    // Whether the skill was interrupted by death, a knock-back, a stun or OnSkillInterrupts. Only set for ReleaseExit and AnimExit.
    bool interrupted = false;
    // The character to which a passive skill has reacted, if it releases this skill. Otherwise null.
    CharacterTotalController* target = nullptr;

    // The progress of the state through its release range, the part of its time in which the skill takes effect. From 0 to 1, or 0 if there
    // is no state.
    float RangeProgress() const;
};

}  // namespace tallivar
