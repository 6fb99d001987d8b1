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

// The nodes of the graphs in content/graphs, the second kind of AI. A state's `exit` lists the conditions that may end it, in the order
// in which they are asked; a condition's `pass` names the state that follows.
//
// A graph is shared. Each simulator works on copies of its nodes, called handlers, so a node class may keep what it likes.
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
    // A variable on the machine's object, or none.
    const GraphValue& Variable(std::string_view key) const;

    // The first target manager of the machine; with `isNeedAction`, the first that was current when this was first asked. May be null
    bool isNeedAction = true;
    AITargetKeeper* Targets();
    SceneObject* Target();

    // The handler of the first node of that kind which leads here, also as a member of a multi node; or null.
    template <class Kind>
    Kind* Feeder() const {
        return static_cast<Kind*>(FindFeeder([](const FSMNode& node) { return dynamic_cast<const Kind*>(&node) != nullptr; }));
    }
    // The nodes that a multi node stands for.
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
    // In each tick in which none of its conditions passes.
    virtual void Action() {}
    virtual void ExitState() {}
};

class FSMConditionNode : public FSMNode {
public:
    static void Describe(Fields<FSMConditionNode>& f);

    bool isTrue = true;  // the answer with which it passes
    std::vector<Ref<FSMStateNode>> pass;

    // Its state is entered, and left
    virtual void Enter() {}
    virtual void Exit() {}
    bool EvaluateToCheckPass() { return Evaluate() == isTrue; }

protected:
    virtual bool Evaluate() = 0;
};

// Runs another graph for as long as it is current, each time from that one's start.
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

// A zone as nodes write it.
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
