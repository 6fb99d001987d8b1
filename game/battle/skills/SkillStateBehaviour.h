#pragma once

#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"
#include "game/battle/skills/SkillArgs.h"

namespace tallivar {

class SkillAbility;

// Takes an ability through its steps. Its state is entered on "<parameter> == 1" and tagged with that parameter's name.
//
// A skill may run through several states of one tag. Over all of them the release is entered and exited once each, however they end,
// and AnimExit comes when the last is left. A release whose range was never reached doesn't come.
class SkillStateBehaviour : public BaseStateBehaviour {
public:
    SkillStateBehaviour() = default;
    static void Describe(Fields<SkillStateBehaviour>& f);

    StateRange releaseRange;
    bool needKeepReleaseState = false;  // the release stays open after the range, and into a following state of the same tag

    // The range in normalised time, from entering on.
    const ValidRange& ReleaseRange() const { return range_; }

    // For abilities: writes 2 (next phase), 3 (exit) or any value into the state's parameter. The state may be left inside the call.
    // Nothing happens without a machine
    static void TransToNextState(const SkillArgs& args) { TransToCustomState(args, 2); }
    static void TransToExitState(const SkillArgs& args) { TransToCustomState(args, 3); }
    static void TransToCustomState(const SkillArgs& args, int value);

    // Breaks off whatever the character is doing: an open release gets its exit, one still to come never comes, and the character's
    // cameras are reset. A living character then plays "idle".
    static void OnSkillInterrupts(CharacterTotalController& total);

protected:
    // Which steps a variant has.
    struct Steps {
        bool prepares = true;
        bool entersRelease = true;  // in its range
        bool holdsRelease = false;  // updates a release that an earlier state has entered, and keeps it open
        bool waits = false;         // sets the ability's `skillTrigger1` from its range on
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
