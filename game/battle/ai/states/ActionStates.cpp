#include "engine/animation/figures/StateFigure.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/Slot.h"
#include "game/battle/actions/Actions.h"
#include "game/battle/actions/buttons/ActionParameters.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/common/RandomValues.h"

namespace tallivar {

// States that press buttons or prepare a decision.
namespace {

// Presses the button of the enter value, holds or clicks that of the update value, and releases that of the exit value.
class ActionState : public FSMState {
protected:
    void EnterState(const GraphValue& value) override { Driver().Down(Button(value)); }
    void Action(const GraphValue& value) override {
        Driver().Hold(Button(value[0]), value[1].As<AIUpdateMode>().value_or(AIUpdateMode::press));
    }
    void ExitState(const GraphValue& value) override { Driver().Up(Button(value)); }

    virtual ButtonAction* Button(const GraphValue& name) const { return Driver().ParameterButton(TextOf(name)); }
};

Slot HeldButton(const Slot& name) { return slots::Optional(slots::List(name, slots::Optional(slots::Enum<AIUpdateMode>()))); }
const Slot attackButton = slots::Enum<ActionParameters>();

AI_STATE(Action).Enter(slots::Optional(slots::Text)).Tick(HeldButton(slots::Text));

class SkillTargetState final : public ActionState {
    ButtonAction* Button(const GraphValue& name) const override { return Driver().SkillButton(TextOf(name)); }
};
AI_STATE(SkillTarget).Enter(slots::Optional(slots::Text)).Tick(HeldButton(slots::Text));

class AttackTargetState : public ActionState {
    ButtonAction* Button(const GraphValue& name) const override {
        const std::optional<ActionParameters> parameter = name.As<ActionParameters>();
        return parameter ? Driver().ParameterButton(NameOfMember(*parameter)) : nullptr;
    }
};
AI_STATE(AttackTarget).Enter(slots::Optional(attackButton)).Tick(HeldButton(attackButton));

// Presses the button only when a shot is ready and has a target. The button of an enter value is always pressed.
class AutoTryAttackState final : public AttackTargetState {
    void Action(const GraphValue& value) override {
        bool isBehind = false;
        if (!Total().castProjectileManager || !Total().castProjectileManager->CanAutoCast(isBehind)) return;
        if (isBehind && Total().skeletonAnimator) SetAnimFlip(Total().skeletonAnimator->GetObject());
        AttackTargetState::Action(value);
    }
};
AI_STATE(AutoTryAttack).Enter(slots::Optional(attackButton)).Tick(HeldButton(attackButton));

// Searches for attackers. The enter value is the range, the update value the average number of searches per second.
class CheckAttackState final : public FSMState {
    void EnterState(const GraphValue& value) override {
        if (const float range = value.As<float>().value_or(0); range > 0) Driver().SetAttackerRange(range);
    }
    void Action(const GraphValue& value) override {
        Driver().LookForAttackers(Range(0.f, 1.f) <= value.As<float>().value_or(1) * Time::Delta());
    }
    void ExitState(const GraphValue&) override { Driver().LookForAttackers(false); }
};
AI_STATE(CheckAttack).Enter(slots::Optional(slots::Number)).Tick(slots::Optional(slots::Number));

class AddBuffToSelfState final : public FSMState {
    void EnterState(const GraphValue& value) override {
        if (const auto id = value.As<int>(); id && Total().buffManager) Total().buffManager->AddBuff(*id, &Total());
    }
};
AI_STATE(AddBuffToSelf).Enter(slots::Int);

AI_STATE(RandomValue);

}  // namespace
}  // namespace tallivar
