#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/NodeGraph.h"
#include "game/battle/ai/AIControllerGroup.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"

namespace tallivar {

class CharacterTotalController;
class GraphVariables;
class SceneObject;

class FSMGraphSimulator;
class FSMMachineVariables;

// Runs a node graph for a character. It updates in each physics step, independently of the character, and pauses with the run.
class FSMGraphMachine final : public Component, public IAITargetHolder {
public:
    // The creation order. With 21, the machine is created after the character, because the start states use the character's parts.
    static constexpr int order = 21;

    FSMGraphMachine();
    ~FSMGraphMachine() override;
    static void Describe(Fields<FSMGraphMachine>& f);

    AssetRef<NodeGraph> graph;
    // The character that the graph controls, by default the one above this object, and the graph's variables, by default those on this
    // object
    Ref<CharacterTotalController> total;
    Ref<GraphVariables> newVariables;
    Ref<FSMMachineVariables> variables;

    // The object that executes the graph. Null if there is no character.
    FSMGraphSimulator* CurrentSimulator() const { return currentSimulator_.get(); }
    AIDriver& Driver() { return driver_; }
    const GraphValue& Variable(std::string_view key) const;

    SceneObject* AITarget() const override;
    void SetAITarget(SceneObject* target, float seconds) override;

    void OnCreated() override;
    void OnStep() override;

private:
    AIDriver driver_;
    std::unique_ptr<FSMGraphSimulator> currentSimulator_;
    AITargetKeeper* targets_ = nullptr;  // stores the AI's target: the first node of the graph that can do so
};

// Named values on the same object as the machine. Unused, because nodes read the variables of the node graph.
class FSMMachineVariables final : public Component {
public:
    static void Describe(Fields<FSMMachineVariables>& f);

    std::map<std::string, GraphValue, std::less<>> variableDic;
    // Returns the value with this name, or an empty value if there is none.
    GraphValue GetVariable(std::string_view key) const;
};

// A group of node graph machines that share their targets.
class NodeGraphGroup final : public TargetSharingGroup {
public:
    static void Describe(Fields<NodeGraphGroup>& f);

    std::vector<Ref<FSMGraphMachine>> list;

private:
    std::vector<Member> GatherMembers() const override;
};

}  // namespace tallivar
