#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/fields/Json.h"
#include "engine/graph/Blackboard.h"
#include "game/battle/actions/conditions/AlphaAction.h"
#include "game/battle/actions/conditions/StateChangeAction.h"
#include "game/battle/actions/conditions/TagChangeAction.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/nodes/FSMGraphMachine.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "tests/game/battle/actions/ActionTest.h"

namespace tallivar {

// Tests of AIs that are written in the test as a state graph or as a node graph. Both get a state that selects a target.
class MindTest : public ActionTest {
protected:
    using ActionTest::ActionTest;

    // Spawns a creature without an AI that faces the hero, and waits until it has appeared.
    Character& Subject(float x, float z, std::string_view creature = "grin") {
        Character& subject = Spawn(creature, x, z);
        GiveMind(subject, "");
        if (!subject.actionManager->FindAction<StateChangeAction>()) {
            AddAction<StateChangeAction>(subject);
            AddAction<TagChangeAction>(subject);
            AddAction<AlphaAction>(subject);
        }
        Pass(0.6f);
        Put(subject, x, z);
        subject.Motor()->SetCurrentDir({-x, 0, 0});
        subject.SetFlip();
        return subject;
    }

    static void GiveMind(Character& who, std::string_view states) {
        auto graph = std::make_shared<StateGraph>();
        graph->Load(Json::Parse(R"({ "Sense": { "start": true, "do": [{ "TargetManage": {} }] })" + AfterComma(states) + "}"));
        who.AIController->vsMachine->SetGraph(graph);
    }

    // Adds a node graph, which runs as long as the returned object exists.
    static SceneObject& GiveNodes(Character& who, std::string_view nodes) {
        auto graph = std::make_shared<NodeGraph>();
        graph->Load(Json::Parse(R"({ "Sense": { "is": "TargetManageStateNode", "isStart": true })" + AfterComma(nodes) + "}"));
        SceneObject& holder = SceneObject::Make("Nodes", &who.GetObject());
        holder.SetActive(false);
        FSMGraphMachine& machine = holder.Add<FSMGraphMachine>();
        machine.graph = graph;
        machine.newVariables = who.Get<GraphVariables>();
        holder.SetActive(true);
        return holder;
    }

    // Runs a check with the state graph and again with the node graph, each with a new creature at (4, 0). One of the two texts may be
    // empty.
    void WithBoth(std::string_view states, std::string_view nodes, const std::function<void(Character&)>& check,
                  std::string_view creature = "grin") {
        for (const bool useNodes : {false, true}) {
            if ((useNodes ? nodes : states).empty()) continue;
            SCOPED_TRACE(useNodes ? nodes : states);
            Put(Hero(), 0, 0);
            const Loan<Character> subject = Subject(4, 0, creature);
            SceneObject* holder = useNodes ? &GiveNodes(*subject, nodes) : nullptr;
            if (!useNodes) GiveMind(*subject, states);
            check(*subject);
            DestroyNow(holder);
            if (subject) subject->Despawn();
        }
    }

    Vec2 PlaceOf(const Character& who) const { return {who.Position().x - middle.x, who.Position().z - middle.z}; }
    static bool MindIsIn(const Character& who, std::string_view state) { return who.AIController->vsMachine->IsIn(state); }
    static float StateValue(const Character& who) { return who.Animator()->GetFloat("State"); }

private:
    static std::string AfterComma(std::string_view members) { return members.empty() ? "" : ", " + std::string(members); }
};

}  // namespace tallivar
