/*
 * Answers questions about the character itself, and lets waiting times and random numbers steer
 * the path through a graph. RangeConditionNode supplies a pair of limits that the waiting and dice
 * conditions read in their own way. The dice conditions share the lookup of the preceding
 * RandomValueStateNode and replace only Takes, the comparison. The skill conditions likewise
 * inherit `skillId` with its description and replace Evaluate.
 */
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/nodes/FSMNodes.h"
#include "game/battle/ai/nodes/SharedNodes.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/common/RandomValues.h"

namespace tallivar {

// Conditions about the character itself: waiting times, random numbers, skills and its state machine.
namespace {

class RangeConditionNode : public FSMConditionNode {
public:
    static void Describe(Fields<RangeConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("rangeMin", &RangeConditionNode::rangeMin);
        f("rangeMax", &RangeConditionNode::rangeMax);
    }

    float rangeMin = 0, rangeMax = 0;
};

class WaitConditionNode final : public RangeConditionNode {
    // A new time is drawn at each entry, so a stay does not continue the countdown of the one
    // before.
    void Enter() override { currentWaitTime_ = Range(rangeMin, rangeMax); }
    // Counts down as it is evaluated, so a second evaluation in the same update would shorten the
    // wait. From 0.5 with a `delta` of 0.2 it goes to 0.3, 0.1 and -0.1, and is true the third
    // time if the tolerance is below 0.1. The tolerance absorbs rounding errors of the repeated
    // subtraction.
    bool Evaluate() override { return (currentWaitTime_ -= Driver().delta) <= Time::tolerance; }

    float currentWaitTime_ = 0;
};
REGISTER(WaitConditionNode);

// True if the number of the preceding `RandomValueStateNode` is within the range.
class RandomValueConditionNode : public RangeConditionNode {
    // Conditions that follow the same state get the same dice, so their ranges are compared with
    // one roll.
    void Init() override { dice_ = Feeder<RandomValueStateNode>(); }
    bool Evaluate() override { return dice_ && Takes(*dice_); }
    virtual bool Takes(AIDice& dice) { return dice.CheckRange({rangeMin, rangeMax}); }

    AIDice* dice_ = nullptr;
};
REGISTER(RandomValueConditionNode);

// Interpolates between two ranges by the character's health. The second range is for full health.
class RandomValueWithHPRateConditionNode : public RandomValueConditionNode {
public:
    static void Describe(Fields<RandomValueWithHPRateConditionNode>& f) {
        f.Base<RandomValueConditionNode>();
        f("rangeMinAt1", &RandomValueWithHPRateConditionNode::rangeMinAt1);
        f("rangeMaxAt1", &RandomValueWithHPRateConditionNode::rangeMaxAt1);
    }

    float rangeMinAt1 = 0, rangeMaxAt1 = 0;
    // With a `rangeMax` of 0.2 and a `rangeMaxAt1` of 0.8 the upper limit is 0.8 at full health
    // and moves towards 0.2 as health is lost.
    bool Takes(AIDice& dice) override { return dice.CheckRangeByHealth({rangeMin, rangeMax}, {rangeMinAt1, rangeMaxAt1}, Total()); }
};
REGISTER(RandomValueWithHPRateConditionNode);

// Interpolates between two ranges by the distance to the target. The second range is for `disRangeMax`.
class RandomValueWithTarDisConditionNode final : public RandomValueWithHPRateConditionNode {
public:
    static void Describe(Fields<RandomValueWithTarDisConditionNode>& f) {
        f.Base<RandomValueWithHPRateConditionNode>();
        f("disRangeMin", &RandomValueWithTarDisConditionNode::disRangeMin);
        f("disRangeMax", &RandomValueWithTarDisConditionNode::disRangeMax);
    }

    float disRangeMin = 0, disRangeMax = 0;
    bool Takes(AIDice& dice) override {
        // Replaces the health rule, although both pairs of limits are inherited. With a
        // `disRangeMax` of 10 the second range applies at a distance of 10. Target() can be null
        // and is passed on as it is.
        return dice.CheckRangeByDistance({rangeMin, rangeMax}, {rangeMinAt1, rangeMaxAt1}, {disRangeMin, disRangeMax}, Total(), Target());
    }
};
REGISTER(RandomValueWithTarDisConditionNode);

class SkillCheckConditionNode : public FSMConditionNode {
public:
    static void Describe(Fields<SkillCheckConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("skillId", &SkillCheckConditionNode::skillId);
    }

    std::string skillId;
    bool Evaluate() override { return Driver().CanUse(skillId); }
};
REGISTER(SkillCheckConditionNode);

class CheckShotConditionNode final : public SkillCheckConditionNode {
    bool Evaluate() override { return Driver().HasMissed(skillId); }
};
REGISTER(CheckShotConditionNode);

class GroundDashEnterConditionNode final : public SkillCheckConditionNode {
    bool Evaluate() override { return Driver().HasDashedIntoGround(skillId); }
};
REGISTER(GroundDashEnterConditionNode);

class SkillReleasingConditionNode final : public SkillCheckConditionNode {
    bool Evaluate() override { return Driver().IsReleasing(skillId); }
};
REGISTER(SkillReleasingConditionNode);

class AnimCheckConditionNode final : public FSMConditionNode {
public:
    static void Describe(Fields<AnimCheckConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("animTag", &AnimCheckConditionNode::animTag);
    }

    std::string animTag;
    bool Evaluate() override { return Driver().IsInStateTagged(animTag); }
};
REGISTER(AnimCheckConditionNode);

class StateConditionNode final : public FSMConditionNode {
public:
    static void Describe(Fields<StateConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("stateValue", &StateConditionNode::stateValue);
    }

    float stateValue = 0;
    // The animator is tested first, so StateValue is not asked for without one. The comparison is
    // exact: 1.001 does not match a `stateValue` of 1.
    bool Evaluate() override { return Total().Animator() && Driver().StateValue() == stateValue; }
};
REGISTER(StateConditionNode);

class TagConditionNode final : public FSMConditionNode {
public:
    static void Describe(Fields<TagConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("tagStr", &TagConditionNode::tagStr);
    }

    EntityTag tagStr{};
    // Asks the character at each evaluation, so a tag that changes during the state counts.
    bool Evaluate() override { return Total().HasTag(tagStr); }
};
REGISTER(TagConditionNode);

class TalkConditionNode final : public FSMConditionNode {
    bool Evaluate() override { return Driver().IsTalking(); }
};
REGISTER(TalkConditionNode);

}  // namespace
}  // namespace tallivar
