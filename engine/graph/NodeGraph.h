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

// Marks a field of a node as a port that leads out of it. Such a field is a list of references to the nodes that may be connected:
//     f("exit", &FSMStateNode::exit).Mark(OutputPort);      // std::vector<Ref<FSMConditionNode>>
inline constexpr MarkKind OutputPort{"OutputPort"};

// One node of a NodeGraph. A kind of node describes its fields and ports, and is registered by name. Nodes are shared by all who run
// the graph: once it is loaded they are only read.
class GraphNode : public Object {
public:
    // One line between two nodes, seen from either end.
    struct Connection {
        GraphNode* node;        // at the other end
        std::string_view port;  // that it starts from
    };

    const std::string& Name() const { return name_; }
    // By port, in the order of description, then as the file lists them.
    std::span<const Connection> Outputs() const { return outputs_; }
    // In the order of the nodes that they come from.
    std::span<const Connection> Inputs() const { return inputs_; }

    // Once at load, node by node, when all are read and connected. May throw JsonError.
    virtual void Prepare(const NodeGraph& graph) {}

private:
    friend class NodeGraph;

    std::string name_;
    std::vector<Connection> outputs_, inputs_;
};

// Nodes and the lines between them, in content/graphs/NAME.json. The order of the nodes and that of a port's connections are behaviour.
// Ports, and all other references, name nodes of the same file:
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

    // Both throw JsonError for the first fault.
    void Read(const AssetFile& file, std::string bytes) override;
    void Load(const Json& json);
    void LetGo() override { nodes_.clear(); }

private:
    static void Connect(GraphNode& node);

    std::vector<std::unique_ptr<GraphNode>> nodes_;
};

}  // namespace tallivar
