#pragma once

#include "engine/animation/machines/StateBehaviour.h"

namespace tallivar {

class CharacterTotalController;
class SkillStateBehaviour;

// Where a skill's step is called from. All of it is missing when a skill is released without a state.
struct SkillArgs {
    StateMachine* machine = nullptr;
    StateInfo state;
    int layer = 0;
    SkillStateBehaviour* behaviour = nullptr;
    // For the two exit steps: the skill was broken off by a death, a knock-back, a stun or OnSkillInterrupts.
    bool interrupted = false;
    // For a skill that a passive releases: the character that the passive was answering.
    CharacterTotalController* target = nullptr;

    // How far the state is through the behaviour's release range, from 0 to 1. 0 without a behaviour.
    float RangeProgress() const;
};

}  // namespace tallivar
