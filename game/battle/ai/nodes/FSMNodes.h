#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/graph/NodeGraph.h"
#include "game/battle/ai/Zone.h"

namespace tallivar {

class AIDriver;
class CharacterTotalController;
class GraphValue;
class SceneObject;

// The nodes of the graphs in content/graphs, which are one of the two kinds of AI. `exit` lists the conditions that can end a state, in the
// order in which they are checked. `pass` of a condition is the state that follows.
//
// Several characters can use the same graph. The `FSMGraphSimulator` of each has its own copies of the nodes, called handlers, so node
// classes may have data members.
class FSMConditionNode;
class FSMGraphSimulator;
class AITargetKeeper;

class FSMNode : public GraphNode {
public:
    static void Describe(Fields<FSMNode>& f);

    void Init(FSMGraphSimulator& simulator, const FSMNode& original);

protected:
    virtual void Init() {}

    FSMGraphSimulator& Simulator() const { return *simulator_; }
    AIDriver& Driver() const;
    CharacterTotalController& Total() const;
    // Returns the graph's variable with this name, or an empty value if there is none.
    const GraphValue& Variable(std::string_view key) const;

    // Targets returns the node that stores the AI's target, or null. If `isNeedAction` is true, only nodes whose state is active count. The
    // result of the first call is kept
    bool isNeedAction = true;
    AITargetKeeper* Targets();
    SceneObject* Target();

    // Returns the first node of the class Kind that leads to this node, or to a multi node, which combines this one with others. Null if
    // there is none.
    template <class Kind>
    Kind* Feeder() const {
        return static_cast<Kind*>(FindFeeder([](const FSMNode& node) { return dynamic_cast<const Kind*>(&node) != nullptr; }));
    }
    // Returns the nodes that a `MultiStateNode` or a `MultiConditionNode` combines. Empty for all other nodes.
    virtual std::vector<const FSMNode*> Members() const { return {}; }

private:
    using Filter = bool (*)(const FSMNode&);
    FSMNode* FindFeeder(Filter fits) const;
    static const FSMNode* FindWithin(const FSMNode& node, Filter fits);

    FSMGraphSimulator* simulator_ = nullptr;
    const FSMNode* original_ = nullptr;
    AITargetKeeper* targets_ = nullptr;
};

class FSMStateNode : public FSMNode {
public:
    static void Describe(Fields<FSMStateNode>& f);

    bool isStart = false;
    std::vector<Ref<FSMConditionNode>> exit;

    virtual void EnterState() {}
    // Called in each update of the state, unless one of the state's conditions has ended it.
    virtual void Action() {}
    virtual void ExitState() {}
};

class FSMConditionNode : public FSMNode {
public:
    static void Describe(Fields<FSMConditionNode>& f);

    bool isTrue = true;  // the condition passes if Evaluate returns this value
    std::vector<Ref<FSMStateNode>> pass;

    // Called when the state with this condition is entered and left
    virtual void Enter() {}
    virtual void Exit() {}
    bool EvaluateToCheckPass() { return Evaluate() == isTrue; }

protected:
    virtual bool Evaluate() = 0;
};

// A state that runs another graph while it is active. That graph restarts each time.
class GraphStateNode final : public FSMStateNode {
public:
    GraphStateNode();
    ~GraphStateNode() override;
    static void Describe(Fields<GraphStateNode>& f);

    AssetRef<NodeGraph> subGraph;
    FSMGraphSimulator& SubSimulator() const { return *subSimulator_; }

private:
    void Init() override;
    void EnterState() override;
    void Action() override;
    void ExitState() override;

    std::unique_ptr<FSMGraphSimulator> subSimulator_;
};

// The shapes of a zone that a node can define.
enum class TargetCheckType { Box, Radius };
ENUM_NAMES(TargetCheckType, Box, Radius);

struct NodeZone {
    TargetCheckType type = TargetCheckType::Box;
    Vec3 offset, size;
    float radius = 0;

    Zone Shape() const { return type == TargetCheckType::Box ? Zone::Box(size) : Zone::Sphere(radius); }

    template <class Node>
    static void DescribeIn(Fields<Node>& f) {
        f("type", &Node::type);
        f("offset", &Node::offset);
        f("size", &Node::size);
        f("radius", &Node::radius);
    }
};

}  // namespace tallivar
