/*
 * Checks that a graph read from JSON keeps the order of its file and its ports, and that a faulty
 * one is refused with the node and field at fault. Two small kinds of node are registered for
 * this. PierNode writes its connections into a string in Prepare, which has happened by the time
 * Load returns, so a test can compare the whole order at once.
 */
#include "engine/graph/NodeGraph.h"

#include <gmock/gmock.h>

#include "engine/core/fields/Fields.h"

namespace tallivar {
namespace {

class BuoyNode : public GraphNode {};
REGISTER(BuoyNode);

class PierNode : public GraphNode {
public:
    std::vector<Ref<GraphNode>> north;
    std::vector<Ref<PierNode>> south;
    Ref<PierNode> twin;
    std::string prepared;

    void Prepare(const NodeGraph&) override {
        for (const Connection& way : Outputs()) prepared += std::string(way.port) + ">" + way.node->Name() + " ";
        for (const Connection& way : Inputs()) prepared += "<" + way.node->Name() + " ";
    }
    static void Describe(Fields<PierNode>& f) {
        f("north", &PierNode::north).Mark(OutputPort);
        f("south", &PierNode::south).Mark(OutputPort);
        // Without the mark for an output port this refers to a node but makes no connection, so it
        // is missing from the notes.
        f("twin", &PierNode::twin);
    }
};
REGISTER(PierNode);

TEST(NodeGraph, KeepsTheOrderOfNodesPortsAndConnections) {
    NodeGraph graph;
    graph.Load(Json::Parse(R"({ "Z": { "is": "PierNode", "south": ["A"], "north": ["M", "A"], "twin": "A" },
                                "M": { "is": "BuoyNode" },
                                "A": { "is": "PierNode", "south": ["A", "Z"] } })"));
    const std::vector<PierNode*> piers = graph.NodesOf<PierNode>();
    ASSERT_EQ(piers.size(), 2u);
    // Z is first as in the file, but north comes before south, as in Describe and unlike the file.
    // A is reached from Z through both ports, so it notes Z twice and then itself.
    EXPECT_EQ(piers[0]->prepared, "north>M north>A south>A <A ");
    EXPECT_EQ(piers[1]->prepared, "south>A south>Z <Z <Z <A ");
    EXPECT_EQ(piers[0]->twin.Get(), piers[1]);
}

TEST(NodeGraph, BrokenFilesSayWhereAndWhat) {
    const std::pair<std::string, std::string> rows[] = {
        {R"({ "is": "Raft" })", R"(there is no kind of GraphNode called "Raft")"},
        {R"({ "is": "PierNode", "west": [] })", R"(PierNode has no field "west")"},
        {R"({ "is": "PierNode", "north": ["Q"] })", R"(PierNode.north[0]: there is no node "Q")"},
        {R"({ "is": "PierNode", "south": ["M"] })", R"(PierNode.south[0]: "M" is no PierNode)"},
    };
    for (const auto& [node, message] : rows) {
        const Json json = Json::Parse(R"({ "M": { "is": "BuoyNode" }, "A": )" + node + " }");
        EXPECT_THAT([&] { NodeGraph().Load(json); }, testing::ThrowsMessage<JsonError>("node \"A\", " + message));
    }
}

}  // namespace
}  // namespace tallivar
