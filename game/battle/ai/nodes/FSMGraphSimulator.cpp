/*
 * Runs the states of a graph through their handlers. The lists hold the graph's own nodes, while
 * the calls go to the handlers, which keep one character's data. In an update, a state checks its
 * conditions and then either moves on or acts. Without a graph there are no nodes, so entering,
 * updating and ending do nothing.
 */
#include "game/battle/ai/nodes/FSMGraphSimulator.h"

#include "engine/core/fields/DeepCopy.h"

namespace tallivar {

FSMGraphSimulator::FSMGraphSimulator(FSMGraphMachine& machine, AssetRef<NodeGraph> graph) : machine_(machine), graph_(std::move(graph)) {
    if (!graph_) return;
    nodes_ = graph_->NodesOf<FSMNode>();
    for (const FSMNode* node : nodes_) {
        if (const auto* nested = dynamic_cast<const GraphStateNode*>(node)) nested_.push_back(nested);
    }
}

void FSMGraphSimulator::EnterFSM() {
    currentStates_.clear();
    for (const FSMNode* node : nodes_) {
        if (const auto* state = dynamic_cast<const FSMStateNode*>(node); state && state->isStart) StateEnter(*state);
    }
}

void FSMGraphSimulator::UpdateFSM() {
    // Moving on changes `currentStates_`, which would break a loop over it.
    tempStates_ = currentStates_;
    for (const FSMStateNode* state : tempStates_) {
        if (!ConditionsEvaluate(*state)) HandlerOf(*state).Action();
    }
}

// The loop ends because `StateExit` removes the state in front each time.
void FSMGraphSimulator::ExitFSM() {
    while (!currentStates_.empty()) StateExit(*currentStates_.front());
}

bool FSMGraphSimulator::ConditionsEvaluate(const FSMStateNode& state) {
    for (const Ref<FSMConditionNode>& condition : state.exit) {
        // A condition that leads nowhere is still evaluated, but can't end the state.
        if (!HandlerOf(*condition).EvaluateToCheckPass() || condition->pass.empty()) continue;
        // Leaves first, because `StateEnter` ignores active states. This way, a condition that
        // leads back to the same state restarts it.
        StateExit(state);
        StateEnter(*condition->pass.front());
        return true;
    }
    return false;
}

void FSMGraphSimulator::StateEnter(const FSMStateNode& state) {
    if (IsAction(state)) return;
    HandlerOf(state).EnterState();
    currentStates_.push_back(&state);
    TellConditions(state.exit, &FSMConditionNode::Enter);
}

void FSMGraphSimulator::StateExit(const FSMStateNode& state) {
    if (!IsAction(state)) return;
    HandlerOf(state).ExitState();
    std::erase(currentStates_, &state);
    TellConditions(state.exit, &FSMConditionNode::Exit);
}

// Compares addresses, so it needs the graph's node; a handler is never found.
bool FSMGraphSimulator::IsAction(const FSMNode& state) const { return std::ranges::find(currentStates_, &state) != currentStates_.end(); }

void FSMGraphSimulator::TellConditions(const std::vector<Ref<FSMConditionNode>>& conditions, void (FSMConditionNode::*step)()) {
    for (const Ref<FSMConditionNode>& condition : conditions) (HandlerOf(*condition).*step)();
}

FSMNode& FSMGraphSimulator::MakeHandler(const FSMNode& node) {
    // The reference stays valid even if `Init` adds other handlers, since an `unordered_map`
    // doesn't move its elements. Later calls return the same copy, so its data lasts from one
    // visit of a state to the next.
    std::unique_ptr<FSMNode>& handler = handlers_[&node];
    if (!handler) {
        handler = Clone(node);
        handler->Init(*this, node);
    }
    return *handler;
}

}  // namespace tallivar
