/*
 * Connects a character with the simulator that executes its node graph. On creation, the machine
 * looks up missing references, builds the simulator and enters the start states. Each step then
 * hands the character's time to the driver and updates the graph. Without a character there is no
 * simulator, and the steps do nothing. A group collects the target nodes of several machines.
 */
#include "game/battle/ai/nodes/FSMGraphMachine.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/Blackboard.h"
#include "game/battle/ai/nodes/FSMGraphSimulator.h"
#include "game/battle/ai/nodes/SharedNodes.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/run/VSBattleManager.h"

namespace tallivar {

FSMGraphMachine::FSMGraphMachine() = default;
FSMGraphMachine::~FSMGraphMachine() = default;

void FSMGraphMachine::Describe(Fields<FSMGraphMachine>& f) {
    f("graph", &FSMGraphMachine::graph);
    f("total", &FSMGraphMachine::total);
    f("newVariables", &FSMGraphMachine::newVariables);
    f("variables", &FSMGraphMachine::variables);
}
REGISTER(FSMGraphMachine);

void FSMGraphMachine::OnCreated() {
    if (!total) total = GetObject().InParents<CharacterTotalController>(Inactive::Too);
    if (!newVariables) newVariables = Get<GraphVariables>();
    if (!variables) variables = Get<FSMMachineVariables>();
    if (!total) return;

    // Has to come before `EnterFSM`, because the start states already work through the driver.
    driver_.total = total;
    currentSimulator_ = std::make_unique<FSMGraphSimulator>(*this, graph);
    // Finds the node even if it isn't active. The pointer leads to the simulator's own copy, so it
    // is valid only as long as this simulator lives. It is set before the start states are
    // entered, so that the target is already available to them.
    targets_ = currentSimulator_->FindHandler<TargetManageStateNode>();
    currentSimulator_->EnterFSM();
}

void FSMGraphMachine::OnStep() {
    // Outside a started battle the graph runs on; only a started battle that isn't running holds
    // it.
    const bool isPaused = VSBattleManager::IsStartBattle() && !VSBattleManager::IsRunning();
    if (!currentSimulator_ || !total || isPaused) return;
    driver_.delta = total->CurrentDelta();
    currentSimulator_->UpdateFSM();
}

const GraphValue& FSMGraphMachine::Variable(std::string_view key) const {
    // The method returns a reference, so the empty value has to outlive the call.
    static const GraphValue none;
    return newVariables && !key.empty() ? newVariables->Get(key) : none;
}

SceneObject* FSMGraphMachine::AITarget() const { return targets_ ? targets_->TarTrans() : nullptr; }

void FSMGraphMachine::SetAITarget(SceneObject* target, float seconds) {
    if (targets_) targets_->SetTarget(target, seconds);
}

void FSMMachineVariables::Describe(Fields<FSMMachineVariables>& f) { f("variableDic", &FSMMachineVariables::variableDic); }
REGISTER(FSMMachineVariables);

GraphValue FSMMachineVariables::GetVariable(std::string_view key) const {
    const auto found = variableDic.find(key);
    return found == variableDic.end() ? GraphValue() : found->second;
}

void NodeGraphGroup::Describe(Fields<NodeGraphGroup>& f) {
    f.Base<TargetSharingGroup>();
    f("list", &NodeGraphGroup::list);
}
REGISTER(NodeGraphGroup);

std::vector<TargetSharingGroup::Member> NodeGraphGroup::GatherMembers() const {
    std::vector<Member> members;
    for (const Ref<FSMGraphMachine>& machine : list) {
        if (!machine || !machine->CurrentSimulator()) continue;
        // A machine can add several members with the same character: one for its own graph and one
        // for each nested graph that has such a node.
        for (TargetManageStateNode* targets : machine->CurrentSimulator()->FindHandlers<TargetManageStateNode>())
            members.push_back({machine->total, *targets});
    }
    return members;
}

}  // namespace tallivar
