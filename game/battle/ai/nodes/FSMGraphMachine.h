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

// Runs a node graph for a character, in each physics step and apart from the character's own ticks. It rests while a run is paused.
class FSMGraphMachine final : public Component, public IAITargetHolder {
public:
    // After the character, whose parts its start states use.
    static constexpr int order = 21;

    FSMGraphMachine();
    ~FSMGraphMachine() override;
    static void Describe(Fields<FSMGraphMachine>& f);

    AssetRef<NodeGraph> graph;
    // Unless they are named, the character above it and the variables beside it
    Ref<CharacterTotalController> total;
    Ref<GraphVariables> newVariables;
    Ref<FSMMachineVariables> variables;

    // Null without a character.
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
    AITargetKeeper* targets_ = nullptr;  // the graph's first target manager
};

// A second store of named values beside a machine, which no node reads.
class FSMMachineVariables final : public Component {
public:
    static void Describe(Fields<FSMMachineVariables>& f);

    std::map<std::string, GraphValue, std::less<>> variableDic;
    // None for an unknown name.
    GraphValue GetVariable(std::string_view key) const;
};

// Machines that share their targets.
class NodeGraphGroup final : public TargetSharingGroup {
public:
    static void Describe(Fields<NodeGraphGroup>& f);

    std::vector<Ref<FSMGraphMachine>> list;

private:
    std::vector<Member> GatherMembers() const override;
};

}  // namespace tallivar
