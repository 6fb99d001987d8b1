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

// The nodes of the graphs in content/graphs, the second kind of AI. `exit` lists the conditions that can end a state, in the order in which
// they are checked. `pass` of a condition is the state that follows.
//
// Graphs are shared. Each simulator uses its own copies of the nodes, called handlers, so node classes may have data members.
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
    // Returns a variable of the machine's object, or an empty value.
    const GraphValue& Variable(std::string_view key) const;

    // The first target manager of the machine, or null. With `isNeedAction` it is the first that was active when this was first called
    bool isNeedAction = true;
    AITargetKeeper* Targets();
    SceneObject* Target();

    // Returns the handler of the first node of this kind that leads to this node or to a multi node which contains it, or null.
    template <class Kind>
    Kind* Feeder() const {
        return static_cast<Kind*>(FindFeeder([](const FSMNode& node) { return dynamic_cast<const Kind*>(&node) != nullptr; }));
    }
    // For multi nodes: the nodes that they contain.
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
    // Called in each update in which none of the state's conditions passes.
    virtual void Action() {}
    virtual void ExitState() {}
};

class FSMConditionNode : public FSMNode {
public:
    static void Describe(Fields<FSMConditionNode>& f);

    bool isTrue = true;  // the result of Evaluate with which the condition passes
    std::vector<Ref<FSMStateNode>> pass;

    // Called when the condition's state is entered and left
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

// The shape and position of a zone in a node's data.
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
