#pragma once

#include <memory>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/graph/NodeGraph.h"
#include "game/battle/ai/nodes/FSMNodes.h"

namespace tallivar {

class FSMGraphMachine;

// Executes a node graph for the AI of one character. Several states of the graph can be active at once. For each node that was used, it has
// a copy with the node's own data, which is called its handler.
class FSMGraphSimulator {
public:
    FSMGraphSimulator(FSMGraphMachine& machine, AssetRef<NodeGraph> graph);

    FSMGraphMachine& Machine() const { return machine_; }
    const std::vector<FSMNode*>& Nodes() const { return nodes_; }

    // Start, update and end the graph. In an update, each active state either follows its first condition that passes, or runs its action.
    // States that were entered during an update are first updated in the next one
    void EnterFSM();
    void UpdateFSM();
    void ExitFSM();

    // Enter or leave a state. Nothing happens if the state is already active or inactive
    void StateEnter(const FSMStateNode& state);
    void StateExit(const FSMStateNode& state);
    bool IsAction(const FSMNode& state) const;

    template <std::derived_from<FSMNode> Kind>
    Kind& HandlerOf(const Kind& node) {
        return static_cast<Kind&>(MakeHandler(node));
    }
    void TellConditions(const std::vector<Ref<FSMConditionNode>>& conditions, void (FSMConditionNode::*step)());

    // Returns this character's copy of the first node of the class Kind, or null. Nested graphs are searched after this one. If
    // `onlyCurrent` is true, only active states count.
    template <class Kind>
    Kind* FindHandler(bool onlyCurrent = false) {
        Kind* found = FindOwnHandler<Kind>(onlyCurrent);
        for (auto nested = nested_.begin(); !found && nested != nested_.end(); ++nested)
            found = HandlerOf(**nested).SubSimulator().template FindHandler<Kind>(onlyCurrent);
        return found;
    }
    // Returns this character's copies of the first node of the class Kind in this graph and in each nested one.
    template <class Kind>
    std::vector<Kind*> FindHandlers() {
        std::vector<Kind*> found;
        if (Kind* own = FindOwnHandler<Kind>(false)) found.push_back(own);
        for (const GraphStateNode* nested : nested_)
            std::ranges::copy(HandlerOf(*nested).SubSimulator().template FindHandlers<Kind>(), back_inserter(found));
        return found;
    }

private:
    template <class Kind>
    Kind* FindOwnHandler(bool onlyCurrent) {
        for (const FSMNode* node : nodes_) {
            const auto* match = dynamic_cast<const Kind*>(node);
            if (match && (!onlyCurrent || IsAction(*node))) return &HandlerOf(*match);
        }
        return nullptr;
    }
    FSMNode& MakeHandler(const FSMNode& node);
    bool ConditionsEvaluate(const FSMStateNode& state);

    FSMGraphMachine& machine_;
    AssetRef<NodeGraph> graph_;
    std::vector<FSMNode*> nodes_;
    std::vector<const GraphStateNode*> nested_;
    std::unordered_map<const FSMNode*, std::unique_ptr<FSMNode>> handlers_;
    std::vector<const FSMStateNode*> currentStates_, tempStates_;  // active states in the order of entering, and an update's copy of them
};

}  // namespace tallivar
