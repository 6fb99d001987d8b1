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
    // Set in the two exit steps if the skill was interrupted by death, a knock-back, a stun or OnSkillInterrupts.
    bool interrupted = false;
    // Set if a passive skill releases this one: the character that the passive skill reacted to.
    CharacterTotalController* target = nullptr;

    // The progress within the behaviour's release range, from 0 to 1. Returns 0 if there is no behaviour.
    float RangeProgress() const;
};

}  // namespace tallivar
