#pragma once

#include <memory>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/graph/NodeGraph.h"
#include "game/battle/ai/nodes/FSMNodes.h"

namespace tallivar {

class FSMGraphMachine;

// One run of a node graph: its current states, and a handler for each node that it has used. Several states may be current at once.
class FSMGraphSimulator {
public:
    FSMGraphSimulator(FSMGraphMachine& machine, AssetRef<NodeGraph> graph);

    FSMGraphMachine& Machine() const { return machine_; }
    const std::vector<FSMNode*>& Nodes() const { return nodes_; }

    // In a tick each current state takes the way of its first passing condition, or else acts. One entered meanwhile acts in the next
    void EnterFSM();
    void UpdateFSM();
    void ExitFSM();

    // Entering a current state and leaving another do nothing
    void StateEnter(const FSMStateNode& state);
    void StateExit(const FSMStateNode& state);
    bool IsAction(const FSMNode& state) const;

    template <std::derived_from<FSMNode> Kind>
    Kind& HandlerOf(const Kind& node) {
        return static_cast<Kind&>(MakeHandler(node));
    }
    void TellConditions(const std::vector<Ref<FSMConditionNode>>& conditions, void (FSMConditionNode::*step)());

    // The handler of the first node of a kind in this graph, then that in each nested one
    template <class Kind>
    std::vector<Kind*> FindHandlers(bool onlyCurrent = false) {
        std::vector<Kind*> found;
        for (const FSMNode* node : nodes_) {
            const auto* match = dynamic_cast<const Kind*>(node);
            if (match && found.empty() && (!onlyCurrent || IsAction(*node))) found.push_back(&HandlerOf(*match));
        }
        for (const FSMNode* node : nodes_) {
            const auto* nested = dynamic_cast<const GraphStateNode*>(node);
            if (nested) std::ranges::copy(HandlerOf(*nested).SubSimulator().template FindHandlers<Kind>(onlyCurrent), back_inserter(found));
        }
        return found;
    }
    template <class Kind>
    Kind* FindHandler(bool onlyCurrent = false) {
        const std::vector<Kind*> found = FindHandlers<Kind>(onlyCurrent);
        return found.empty() ? nullptr : found.front();
    }

private:
    FSMNode& MakeHandler(const FSMNode& node);
    bool ConditionsEvaluate(const FSMStateNode& state);

    FSMGraphMachine& machine_;
    AssetRef<NodeGraph> graph_;
    std::vector<FSMNode*> nodes_;
    std::unordered_map<const FSMNode*, std::unique_ptr<FSMNode>> handlers_;
    std::vector<const FSMStateNode*> currentStates_, tempStates_;  // in the order of entering
};

}  // namespace tallivar
