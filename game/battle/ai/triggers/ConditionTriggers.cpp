/*
 * Answers yes-or-no questions with which the transitions of an AI state graph decide whether to
 * fire. Each trigger reads its parameter from a graph value and asks the driver, the character or
 * a state of the controller. A parameter of the wrong type mostly gives false, but a wait without
 * a range is over at once. Few triggers keep data between calls: the wait keeps its running times,
 * and the player check keeps the receiver it has found. The random triggers share the dice of one
 * state instead of holding their own.
 */
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/RandomValues.h"
#include "game/input/receivers/InputReceiver.h"

namespace tallivar {

// Triggers about the character itself: waiting times, its state machine, health, skills and random numbers.
namespace {

// True after a random time between two values. The time is drawn again whenever a transition starts to wait.
class WaitTrigger final : public FSMTrigger {
    // One running wait. Several transitions can wait on the same trigger object, so each has its
    // own entry under its key.
    struct Wait {
        GraphKey key;
        float timeLeft;
    };

    void Init() override { waits_.reserve(4); }
    bool Evaluate(const GraphValue& value, GraphKey key) override {
        const std::optional<Vec2> range = value.As<Vec2>();
        if (!range) return true;
        auto wait = std::ranges::find(waits_, key, &Wait::key);
        // The time is drawn at the first evaluation of a key, not on entering. `insert` may move
        // the elements, so its result replaces the old iterator.
        if (wait == waits_.end()) wait = waits_.insert(wait, {key, Range(range->x, range->y)});
        // Each call uses up one tick, the first call included. With 2 seconds drawn and ticks of
        // 0.5, the fourth call returns true. Evaluating a key twice in a tick would make its wait
        // run twice as fast.
        return (wait->timeLeft -= Driver().delta) <= Time::tolerance;
    }
    void Exit(GraphKey key) override {
        // Dropping the entry is what makes the next wait draw a new time. If it stayed, the
        // used-up time would let the transition pass at once.
        std::erase_if(waits_, [&](const Wait& wait) { return wait.key == key; });
    }

    std::vector<Wait> waits_;
};
AI_TRIGGER(Wait).Value(slots::Optional(slots::Vector2));

// ---- State machine

// True if the current state has the given tag, and the given name if there is one.
class AnimCheckTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        if (!value.IsList()) return Driver().IsInStateTagged(TextOf(value));
        return Driver().IsInStateTagged(TextOf(value[0])) && Total().Animator()->Current().IsNamed(TextOf(value[1]));
    }
};
AI_TRIGGER(AnimCheck).Value(slots::Text | slots::List(slots::Text, slots::Text));

class AnimIntParameterCheckTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        // `As` gives an empty optional if the value isn't an integer. That equals no parameter
        // value, so the trigger is false.
        return Total().Animator() && Total().Animator()->GetInt(TextOf(value[0])) == value[1].As<int>();
    }
};
AI_TRIGGER(AnimIntParameterCheck).Value(slots::List(slots::Text, slots::Int));

class AnimFloatParameterCheckTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        // The comparison is exact, without a tolerance, so it suits parameters that are set to
        // fixed values rather than blended ones.
        return Total().Animator() && Total().Animator()->GetFloat(TextOf(value[0])) == value[1].As<float>();
    }
};
AI_TRIGGER(AnimFloatParameterCheck).Value(slots::List(slots::Text, slots::Number));

class StateTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        // The driver keeps its state value as a float, so the integer is converted: 3 matches 3.0
        // but not 3.5.
        return value.As<int>() && Driver().StateValue() == static_cast<float>(*value.As<int>());
    }
};
AI_TRIGGER(State).Value(slots::Int);

// ---- Character

class TagTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override { return value.As<EntityTag>() && Total().HasTag(*value.As<EntityTag>()); }
};
AI_TRIGGER(Tag).Value(slots::Enum<EntityTag>());

class TalkTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue&, GraphKey) override { return Driver().IsTalking(); }
};
AI_TRIGGER(Talk);

class DiedTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue&, GraphKey) override { return Total().IsDead(); }
};
AI_TRIGGER(Died);

// True if health is at or above the given fraction. For "below half", use 0.5 with "not".
class HPRateCheckTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        // The limit itself counts: at exactly half health, 0.5 gives true. A character without a
        // status gives false, which a negated check turns into true.
        return value.As<float>() && Total().status && *value.As<float>() <= Total().status->HPRATE();
    }
};
AI_TRIGGER(HPRateCheck).Value(slots::Number);

class ControlByPlayerTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue&, GraphKey) override {
        // The search through the children is repeated on each call until a receiver is found, so
        // one that is added later is still noticed.
        if (!receiver_) receiver_ = Total().GetObject().InChildren<InputReceiver>();
        return receiver_ && receiver_->selfEnable();
    }

    Ref<InputReceiver> receiver_;
};
AI_TRIGGER(ControlByPlayer);

// ---- Skills

template <bool (AIDriver::*question)(std::string_view) const>
class SkillTrigger final : public FSMTrigger {
    // The question is a template argument, so one class serves every driver query that takes a
    // skill's name and returns a bool. Another such query needs just an alias and a registration.
    bool Evaluate(const GraphValue& value, GraphKey) override { return (Driver().*question)(TextOf(value)); }
};
using SkillCheckTrigger = SkillTrigger<&AIDriver::CanUse>;
using SkillReleasingTrigger = SkillTrigger<&AIDriver::IsReleasing>;
using CheckShotTrigger = SkillTrigger<&AIDriver::HasMissed>;
using GroundDashEnterTrigger = SkillTrigger<&AIDriver::HasDashedIntoGround>;
AI_TRIGGER(SkillCheck).Value(slots::Text);
AI_TRIGGER(SkillReleasing).Value(slots::Text);
AI_TRIGGER(CheckShot).Value(slots::Text);
AI_TRIGGER(GroundDashEnter).Value(slots::Text);

// True if all of the given skills can be used, or one of them. False if the character lacks one of them.
template <bool needsAll>
class MultiSkillCheckTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        const auto exists = [&](const GraphValue& id) { return Driver().Skill(TextOf(id)) != nullptr; };
        const auto canUse = [&](const GraphValue& id) { return Driver().CanUse(TextOf(id)); };
        // Existence is checked for the whole list first, in both variants. If the character can
        // use skill A but doesn't have skill B, even the "or" variant is false for A and B.
        if (!value.IsList() || !std::ranges::all_of(value.Items(), exists)) return false;
        // An empty list passes the check above. Then "and" gives true, and "or" gives false.
        return needsAll ? std::ranges::all_of(value.Items(), canUse) : std::ranges::any_of(value.Items(), canUse);
    }
};
using MultiSkillCheckAndTrigger = MultiSkillCheckTrigger<true>;
using MultiSkillCheckOrTrigger = MultiSkillCheckTrigger<false>;
AI_TRIGGER(MultiSkillCheckAnd).Value(slots::ListOf(slots::Text));
AI_TRIGGER(MultiSkillCheckOr).Value(slots::ListOf(slots::Text));

// ---- Random numbers
// Four numbers are two ranges, for no health and full health, or for near and far.

class RandomValueTrigger : public FSMTrigger {
protected:
    static Vec2 RangeAt(const GraphValue& ranges, int place) {
        // Place 0 takes the first two numbers and place 1 the last two, so (10, 30, 50, 90) at
        // place 1 gives (50, 90). Other places would read beyond the vector.
        const Vec4 both = ranges.As<Vec4>().value_or(Vec4(0));
        return {both[2 * place], both[2 * place + 1]};
    }

private:
    bool Evaluate(const GraphValue& value, GraphKey) override {
        // Without a `RandomValueState` in the controller, the random triggers are all false. The
        // dice belong to that state, so triggers of the same controller test the same dice.
        auto* dice = Controller().FindState<RandomValueState>();
        return dice && Takes(*dice, value);
    }
    // The step that subclasses replace to choose the range differently. `Evaluate` has already
    // made sure that the dice exist.
    virtual bool Takes(AIDice& dice, const GraphValue& value) const { return dice.CheckRange(value.As<Vec2>().value_or(Vec2(0))); }
};
AI_TRIGGER(RandomValue).Value(slots::Vector2);

class RandomValueWithHPRateTrigger final : public RandomValueTrigger {
    bool Takes(AIDice& dice, const GraphValue& value) const override {
        return dice.CheckRangeByHealth(RangeAt(value, 0), RangeAt(value, 1), Total());
    }
};
AI_TRIGGER(RandomValueWithHPRate).Value(slots::Vector4);

class RandomValueWithTarDisTrigger final : public RandomValueTrigger {
    bool Takes(AIDice& dice, const GraphValue& value) const override {
        // These are two distances, unlike the four numbers in `value[0]`, which are the ranges for
        // the dice at those distances.
        const Vec2 nearAndFar = value[1].As<Vec2>().value_or(Vec2(0));
        return dice.CheckRangeByDistance(RangeAt(value[0], 0), RangeAt(value[0], 1), nearAndFar, Total(), Target());
    }
};
AI_TRIGGER(RandomValueWithTarDis).Value(slots::List(slots::Vector4, slots::Vector2));

}  // namespace
}  // namespace tallivar
