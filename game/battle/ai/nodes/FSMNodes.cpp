/*
 * Ties handlers to the simulator that runs them and lets them find related nodes through the
 * graph's connections. Connections, `Ref` members and Members() name the graph's own nodes, so a
 * call that needs run-time state first goes through HandlerOf. The two-argument Init has to run
 * before the other methods, since they reach the machine, the driver and the variables through the
 * stored simulator. Multi nodes pass their calls on to the handlers of their members, and a nested
 * graph gets its own simulator, driven by the enter, update and exit calls of its state.
 */
#include "game/battle/ai/nodes/FSMNodes.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/GraphValue.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/nodes/FSMGraphMachine.h"
#include "game/battle/ai/nodes/SharedNodes.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void FSMNode::Describe(Fields<FSMNode>& f) { f("isNeedAction", &FSMNode::isNeedAction); }

void FSMNode::Init(FSMGraphSimulator& simulator, const FSMNode& original) {
    // Both pointers are stored before the class's own Init runs, because overrides already call
    // Variable() or Feeder() there.
    simulator_ = &simulator;
    original_ = &original;
    Init();
}

AIDriver& FSMNode::Driver() const { return simulator_->Machine().Driver(); }

CharacterTotalController& FSMNode::Total() const { return *Driver().total; }

const GraphValue& FSMNode::Variable(std::string_view key) const { return simulator_->Machine().Variable(key); }

AITargetKeeper* FSMNode::Targets() {
    // A null result is not kept, so the search is repeated until it succeeds. After that the same
    // node is used even if its state is no longer active.
    if (!targets_) targets_ = simulator_->Machine().CurrentSimulator()->FindHandler<TargetManageStateNode>(isNeedAction);
    return targets_;
}

SceneObject* FSMNode::Target() { return Targets() ? Targets()->TarTrans() : nullptr; }

FSMNode* FSMNode::FindFeeder(Filter fits) const {
    // Connections to a member of a multi node end at the multi node.
    const FSMNode* end = original_;
    for (const FSMNode* node : simulator_->Nodes()) {
        // Members() holds the graph's nodes, so the search is for `original_`; the handler's own
        // address would not match.
        if (const auto members = node->Members(); std::ranges::find(members, original_) != members.end()) end = node;
    }
    for (const Connection& input : end->Inputs()) {
        if (const FSMNode* found = FindWithin(static_cast<const FSMNode&>(*input.node), fits)) return &simulator_->HandlerOf(*found);
    }
    return nullptr;
}

const FSMNode* FSMNode::FindWithin(const FSMNode& node, Filter fits) {
    if (fits(node)) return &node;
    for (const FSMNode* member : node.Members()) {
        if (const FSMNode* found = FindWithin(*member, fits)) return found;
    }
    return nullptr;
}

void FSMStateNode::Describe(Fields<FSMStateNode>& f) {
    f.Base<FSMNode>();
    f("isStart", &FSMStateNode::isStart);
    f("exit", &FSMStateNode::exit).Mark(OutputPort);
}

void FSMConditionNode::Describe(Fields<FSMConditionNode>& f) {
    f.Base<FSMNode>();
    f("isTrue", &FSMConditionNode::isTrue);
    f("pass", &FSMConditionNode::pass).Mark(OutputPort);
}

// ---- Nested graphs and multi nodes

GraphStateNode::GraphStateNode() = default;
// Defined here because the header only declares FSMGraphSimulator, and `unique_ptr` needs the full
// type to delete it.
GraphStateNode::~GraphStateNode() = default;

void GraphStateNode::Describe(Fields<GraphStateNode>& f) {
    f.Base<FSMStateNode>();
    f("subGraph", &GraphStateNode::subGraph);
}
REGISTER(GraphStateNode);

void GraphStateNode::Init() { subSimulator_ = std::make_unique<FSMGraphSimulator>(Simulator().Machine(), subGraph); }
void GraphStateNode::EnterState() { subSimulator_->EnterFSM(); }
void GraphStateNode::Action() { subSimulator_->UpdateFSM(); }
void GraphStateNode::ExitState() { subSimulator_->ExitFSM(); }

namespace {

template <class Node>
std::vector<const FSMNode*> AsMembers(const std::vector<Ref<Node>>& nodes) {
    std::vector<const FSMNode*> members;
    for (const Ref<Node>& node : nodes) members.push_back(node.Get());
    return members;
}

// Several states that run as one. Their own conditions are ignored.
class MultiStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<MultiStateNode>& f) {
        f.Base<FSMStateNode>();
        f("multiStateNodes", &MultiStateNode::multiStateNodes);
    }

    std::vector<Ref<FSMStateNode>> multiStateNodes;

private:
    std::vector<const FSMNode*> Members() const override { return AsMembers(multiStateNodes); }
    void EnterState() override { TellAll(&FSMStateNode::EnterState); }
    void Action() override { TellAll(&FSMStateNode::Action); }
    void ExitState() override { TellAll(&FSMStateNode::ExitState); }

    void TellAll(void (FSMStateNode::*step)()) const {
        // The member pointer still dispatches virtually, so the override of the handler's class
        // runs.
        for (const Ref<FSMStateNode>& node : multiStateNodes) (Simulator().HandlerOf(*node).*step)();
    }
};
REGISTER(MultiStateNode);

// Passes if all of its members pass.
class MultiConditionNode final : public FSMConditionNode {
public:
    static void Describe(Fields<MultiConditionNode>& f) {
        f.Base<FSMConditionNode>();
        f("multiConditionNodes", &MultiConditionNode::multiConditionNodes);
    }

    std::vector<Ref<FSMConditionNode>> multiConditionNodes;

private:
    std::vector<const FSMNode*> Members() const override { return AsMembers(multiConditionNodes); }
    void Enter() override { Simulator().TellConditions(multiConditionNodes, &FSMConditionNode::Enter); }
    void Exit() override { Simulator().TellConditions(multiConditionNodes, &FSMConditionNode::Exit); }
    bool Evaluate() override {
        // Stops at the first member that fails, so later ones are not evaluated in that update: a
        // WaitConditionNode behind a failing member does not count down. An empty list gives true.
        // The members apply their own `isTrue` first, then this node's is applied to the combined
        // result.
        return std::ranges::all_of(multiConditionNodes,
                                   [&](const Ref<FSMConditionNode>& node) { return Simulator().HandlerOf(*node).EvaluateToCheckPass(); });
    }
};
REGISTER(MultiConditionNode);

}  // namespace
}  // namespace tallivar
