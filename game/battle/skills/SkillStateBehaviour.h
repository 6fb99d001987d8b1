#pragma once

#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"
#include "game/battle/skills/SkillArgs.h"

namespace tallivar {

class SkillAbility;

// Calls the steps of an ability while its state runs. The transition to this state needs the condition "<parameter> == 1", where the
// parameter is the one that starts the ability, and the state's tag must be that parameter's name.
//
// A skill may consist of several states with the same tag. In total its release is entered and exited only once, however the states end,
// and AnimExit is called when the last state is left. There is no release if no state lasts until the start of its `releaseRange`.
class SkillStateBehaviour : public BaseStateBehaviour {
public:
    SkillStateBehaviour() = default;
    static void Describe(Fields<SkillStateBehaviour>& f);

    StateRange releaseRange;
    bool needKeepReleaseState = false;  // the release goes on after `releaseRange`, and in the next state if that has this one's tag

    // The part of the state's animation in which the skill is released, from 0 to 1. Valid after the state was entered.
    const ValidRange& ReleaseRange() const { return range_; }

    // Set the parameter that has started the skill to 2 (next phase), 3 (exit) or any other value. Abilities call these, and may be left by
    // their state during the call. Nothing happens if there is no state machine
    static void TransToNextState(const SkillArgs& args) { TransToCustomState(args, 2); }
    static void TransToExitState(const SkillArgs& args) { TransToCustomState(args, 3); }
    static void TransToCustomState(const SkillArgs& args, int value);

    // Interrupts whatever the character is doing. A running release is exited, a release that hasn't begun is dropped, and the character's
    // cameras are reset. If the character is alive, it then plays "idle".
    static void OnSkillInterrupts(CharacterTotalController& total);

protected:
    // Which steps of the ability a state calls. The classes in SkillStateVariants.cpp differ only in these.
    struct Steps {
        bool prepares = true;
        bool entersRelease = true;  // calls ReleaseEnter when the state's time reaches the start of `releaseRange`
        bool holdsRelease = false;  // updates a release that an earlier state has entered, and doesn't exit it
        bool waits = false;         // the state waits for the ability, which ends it with `skillTrigger1` after `releaseRange` has begun
    };
    explicit SkillStateBehaviour(Steps steps) : steps_(steps) {}

    void Enter() override;
    void Update() override;
    void Leave() override;
    void Abandon() override;

private:
    SkillAbility* FindAbility() const;
    void Prepare(SkillAbility& ability, bool isNewRelease);
    void TakeOver(SkillAbility& ability);
    void FollowRange(bool isUpdate);
    bool EnterReleaseIfDue();
    void Interrupt();
    void ExitRelease();
    void Finish();
    bool IsDriver() const;
    bool KeepsRelease() const { return needKeepReleaseState || !steps_.entersRelease; }
    SkillArgs Args();

    Steps steps_;
    ValidRange range_;
    Ref<SkillAbility> ability_;
    bool hasEnteredRelease_ = false;
    bool isInterrupted_ = false;
};

}  // namespace tallivar
