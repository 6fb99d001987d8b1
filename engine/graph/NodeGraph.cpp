/*
 * Builds a graph of nodes from JSON in passes over the same entries. The first creates and names
 * the nodes, the second fills their fields and records the connections, and the last lets each
 * node prepare itself. NodeLinks turns names in the fields into nodes during the second pass. All
 * passes rely on a node having the same index in nodes_ as its entry has in the file.
 */
#include "engine/graph/NodeGraph.h"

#include "engine/assets/AssetKind.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"
#include "engine/graph/GraphFile.h"

namespace tallivar {
namespace {

// Resolves the names of other nodes in a node's fields.
class NodeLinks final : public JsonLinks {
public:
    NodeLinks(const GraphFile& file, const NodeGraph& graph) : file_(file), graph_(graph) {}

    Object& FindObject(std::string_view name, const std::type_info& kind) override {
        // IndexOf throws for an unknown name, so the index is always that of an entry, whose node
        // the first pass has created.
        GraphNode& node = *graph_.Nodes()[file_.IndexOf(name)];
        // typeid gives the node's actual class here, so a field that refers to a certain kind of
        // node rejects others.
        if (!IsKindOf(typeid(node), kind)) throw JsonError(Format("\"{0}\" is no {1}", name, NameOf(kind)));
        return node;
    }
    void ReadListeners(ValueView event, const Json& listeners) override { throw JsonError("a node can have no listeners"); }
    Json PathTo(const Object& target, const std::type_info& kind) override { return dynamic_cast<const GraphNode&>(target).Name(); }
    Json WriteListeners(ValueView event) override { return {}; }

private:
    const GraphFile& file_;
    const NodeGraph& graph_;
};

}  // namespace

REGISTER_ASSET(NodeGraph, .folder = "graphs");

void NodeGraph::Read(const AssetFile& file, std::string bytes) { Load(Json::Parse(bytes)); }

void NodeGraph::Load(const Json& json) {
    const GraphFile file(json, "node");
    nodes_.clear();
    // All nodes are created before the first one is read, so that each can refer to later ones.
    file.ForEach([&](std::size_t index, const Json& entry) {
        nodes_.push_back(GraphFile::Make<GraphNode>(entry));
        nodes_.back()->name_ = file.NameAt(index);
    });
    NodeLinks links(file, *this);
    file.ForEach([&](std::size_t index, const Json& entry) {
        GraphFile::Fill(ViewOf(*nodes_[index]), entry, {}, &links);
        // Connect reads the references that Fill has just set, so it can't come earlier.
        Connect(*nodes_[index]);
    });
    // A pass of its own, because a node's inputs are complete only when all the others are
    // connected.
    file.ForEach([&](std::size_t index, const Json&) { nodes_[index]->Prepare(*this); });
}

void NodeGraph::Connect(GraphNode& node) {
    const ValueView whole = ViewOf(node);
    for (const Field& port : whole.type->As<ClassType>().AllFields()) {
        if (!port.Has(OutputPort)) continue;
        // A port can hold one reference or several; each makes a connection of its own under the
        // port's name.
        ForEachItem(port.In(whole.address), [&](ValueView reference) {
            auto* other = dynamic_cast<GraphNode*>(reference.type->As<ReferenceType>().get(reference.address));
            // A reference that isn't set makes no connection.
            if (!other) return;
            // If the port "next" of A names B, A gets the output {B, "next"} and B the input {A,
            // "next"}. Inputs are thus in the file order of the nodes they come from.
            node.outputs_.push_back({other, port.name});
            other->inputs_.push_back({&node, port.name});
        });
    }
}

}  // namespace tallivar
