#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Field.h"

namespace tallivar {

class NodeGraph;

// Marks a node's field as an output port. The field is a list of references to the nodes that can be connected:
//     f("exit", &FSMStateNode::exit).Mark(OutputPort);      // std::vector<Ref<FSMConditionNode>>
inline constexpr MarkKind OutputPort{"OutputPort"};

// A node of a NodeGraph. Each kind of node describes its fields and ports, and is registered by name. Nodes are shared by everything that
// runs the graph, and never change after loading.
class GraphNode : public Object {
public:
    // A connection, as seen from one of its nodes.
    struct Connection {
        GraphNode* node;        // the node at the other end
        std::string_view port;  // the output port at which the connection starts
    };

    const std::string& Name() const { return name_; }
    // The connections that start at this node. They are sorted by port in the order of description, then by the order in the file.
    std::span<const Connection> Outputs() const { return outputs_; }
    // The connections that end at this node, in the order of the nodes where they start.
    std::span<const Connection> Inputs() const { return inputs_; }

    // Called once for each node after the whole graph has been read and connected. May throw JsonError.
    virtual void Prepare(const NodeGraph& graph) {}

private:
    friend class NodeGraph;

    std::string name_;
    std::vector<Connection> outputs_, inputs_;
};

// Nodes and their connections, from content/graphs/NAME.json. The order of nodes, and of a port's connections, affects behaviour. Ports and
// all other references name nodes in the same file:
//
//     { "Stroll": { "is": "WalkStateNode", "isStart": true, "exit": ["Tired", "Startled"] },
//       "Tired":  { "is": "WaitConditionNode", "time": 3, "pass": ["Rest"] }, ... }
class NodeGraph : public Asset {
public:
    std::span<const std::unique_ptr<GraphNode>> Nodes() const { return nodes_; }
    template <class T>
    std::vector<T*> NodesOf() const {
        std::vector<T*> found;
        for (const auto& node : nodes_) {
            if (T* wanted = dynamic_cast<T*>(node.get())) found.push_back(wanted);
        }
        return found;
    }

    // Reads the graph. Both functions throw JsonError for the first error.
    void Read(const AssetFile& file, std::string bytes) override;
    void Load(const Json& json);
    void LetGo() override { nodes_.clear(); }

private:
    static void Connect(GraphNode& node);

    std::vector<std::unique_ptr<GraphNode>> nodes_;
};

}  // namespace tallivar
