#include "engine/animation/machines/MachinePlan.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/NameHash.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/Slot.h"
#include "engine/graph/states/StateGraph.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "game/battle/actions/buttons/ActionParameters.h"
#include "game/battle/actions/buttons/ParameterAction.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/actions/conditions/StateChangeAction.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/AIEvents.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/SkillAbility.h"

namespace tallivar {

namespace {

// Checks that a creature has everything that its AI refers to by name.
class MindCheck {
public:
    MindCheck(const SceneObject& root, std::vector<std::string>& faults) : root_(root), faults_(faults) {}

    void Check(const StateGraph::State& state) {
        state_ = state.name;
        for (const StateGraph::Deed& deed : state.deeds) {
            for (const GraphArgument* argument : {&deed.enter, &deed.tick}) CheckDeed(StateID{deed.kind}, First(argument->constant));
        }
        for (const StateGraph::Transition& way : state.transitions) {
            way.event ? CheckEvent(way.event) : CheckTrigger(TriggerID{way.trigger}, way.value.constant);
        }
    }

private:
    static const GraphValue& First(const GraphValue& value) { return value.IsList() ? value[0] : value; }

    void CheckDeed(StateID id, const GraphValue& value) {
        if (const auto button = value.As<ActionParameters>()) CheckButton(NameOfMember(*button));
        if (id == StateID::StateChange && !value.IsNone()) Expect(Has<StateChangeAction>(), "StateChangeAction", "");
        const std::string* name = value.AsText();
        if (name && id == StateID::Action) CheckButton(*name);
        if (name && (id == StateID::SkillTarget || id == StateID::SkillSign)) CheckSkill(value);
        if (name && id == StateID::SkillTarget)
            Expect(Has<SkillAction>([&](const SkillAction& button) { return button.skillID == *name; }), "button for the skill", *name);
    }

    void CheckTrigger(TriggerID id, const GraphValue& value) {
        switch (id) {
            case TriggerID::AnimCheck: return CheckTag(First(value));
            case TriggerID::SkillCheck:
            case TriggerID::SkillReleasing:
            case TriggerID::CheckShot:
            case TriggerID::GroundDashEnter:
            case TriggerID::SignArrive: return CheckSkill(First(value));
            case TriggerID::MultiSkillCheckAnd:
            case TriggerID::MultiSkillCheckOr:
                for (const GraphValue& item : value.Items()) CheckSkill(item);
                return;
            default: return;
        }
    }

    void CheckButton(std::string_view name) {
        Expect(Has<ParameterAction>([&](const ParameterAction& button) { return button.ParameterStr() == name; }), "button", name);
    }

    void CheckSkill(const GraphValue& value) {
        if (const std::string* name = value.AsText())
            Expect(Has<SkillAbility>([&](const SkillAbility& skill) { return skill.skillID == *name; }), "skill", *name);
    }

    void CheckTag(const GraphValue& value) {
        const std::string* tag = value.AsText();
        if (!tag) return;
        const auto hasTag = [&](const StateMachine& machine) {
            if (!machine.Controller()) return false;
            const std::vector<MachineState>& states = machine.Controller()->layers.front().states;
            return std::ranges::find(states, NameHash(*tag), &MachineState::tag) != states.end();
        };
        Expect(Has<StateMachine>(hasTag), "state tagged", *tag);
    }

    void CheckEvent(std::uint32_t event) {
        if (std::ranges::none_of(allAIEvents, [&](std::string_view name) { return NameHash(name) == event; }))
            faults_.push_back(Format("the mind's state \"{0}\" waits for an event that nobody raises", state_));
    }

    template <class Part>
    bool Has(FunctionRef<bool(const Part&)> fits = [](const Part&) { return true; }) const {
        return std::ranges::any_of(root_.AllInChildren<Part>(Inactive::Too), [&](const Part* part) { return fits(*part); });
    }

    void Expect(bool isThere, std::string_view what, std::string_view name) {
        if (!isThere) faults_.push_back(Format("the mind's state \"{0}\" finds no {1} {2}", state_, what, name));
    }

    const SceneObject& root_;
    std::vector<std::string>& faults_;
    std::string state_;
};

}  // namespace

void AIDataController::Check(std::vector<std::string>& faults) const {
    const StateGraphMachine* machine = vsMachine ? vsMachine.Get() : GetObject().InChildren<StateGraphMachine>(Inactive::Too);
    const auto* character = GetObject().InParents<CharacterTotalController>(Inactive::Too);
    if (!machine || !character) {
        faults.emplace_back("a mind needs a StateGraphMachine and a character");
        return;
    }
    if (!machine->Graph()) return;

    MindCheck check(character->GetObject(), faults);
    for (const StateGraph::State& state : machine->Graph()->States()) check.Check(state);
}

}  // namespace tallivar
