#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/SelfChecking.h"
#include "engine/core/Math.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class Object;
class SceneObject;

class TargetManageState;

// Runs a character's AI: the state graph of the `StateGraphMachine` at or below its object. The graph only determines which states are
// active, and which conditions, called triggers, it waits for. This component updates them, triggers first.
//
// The AI restarts at each revive and when this component is enabled.
class AIDataController final : public ManagerBase, public GraphHost, public IAITargetHolder, public SelfChecking {
public:
    // The creation order. With 1, this component is enabled after the StateGraphMachine, and so can start it at once.
    static constexpr int order = 1;

    static void Describe(Fields<AIDataController>& f);

    Ref<StateGraphMachine> vsMachine;
    float noiseKeepTime = 0.5f;  // seconds for which the character remembers a noise
    bool Disable = false;        // stops all updates of the AI, but keeps its current state

    void LogicUpdate();
    AIDriver& Driver() { return driver_; }
    float CurrentDelta() const { return driver_.delta; }

    // Find a state or trigger of this AI. `Find…` returns null for one that the graph hasn't used yet, while `Get…` creates it
    FSMState* FindState(StateID id) const { return states_[static_cast<size_t>(id)].get(); }
    template <class State>
    State* FindState() const {
        return static_cast<State*>(FindState(State::id));
    }
    FSMState* GetState(StateID id);
    FSMTrigger* FindTrigger(TriggerID id) const { return triggers_[static_cast<size_t>(id)].get(); }
    FSMTrigger* GetTrigger(TriggerID id);
    TargetManageState& Targets();

    // Functions for path finding, which the game doesn't have. They do nothing
    void SeekerInit() {}
    std::optional<Vec3> GetSeekerDir(Vec3 /*tarPos*/) { return std::nullopt; }
    void ClearAvoidance() {}

    SceneObject* AITarget() const override;
    void SetAITarget(SceneObject* target, float seconds) override;

    void Enter(GraphKey key, int state, const GraphValue& enter, const GraphValue& tick) override;
    void Leave(GraphKey key, const GraphValue& exit) override;
    void EnterOnce(int state, const GraphValue& enter) override;
    void Arm(GraphKey key, int trigger, bool waitsFor, const GraphValue& value) override;
    void Release(GraphKey key, const GraphValue& value) override;
    Object* Self() override;

    using ManagerBase::Init;
    void Init() override;
    void OnEnabled() override;
    void OnDisabled() override;
    // Reports mistakes in the AI's file: skills, buttons, tags and events that the creature doesn't have. With these the creature would
    // just stand still.
    void Check(std::vector<std::string>& faults) const override;

private:
    struct FSMStateUpdateData {
        GraphKey key;
        FSMState* state;
        GraphValue obj;
    };
    struct FSMTriggerUpdateData {
        GraphKey key;
        FSMTrigger* trigger;
        GraphValue obj;
        bool isTrue;
    };

    void Restart();

    AIDriver driver_;
    std::array<std::unique_ptr<FSMState>, static_cast<size_t>(StateID::Count)> states_;
    std::array<std::unique_ptr<FSMTrigger>, static_cast<size_t>(TriggerID::Count)> triggers_;
    // The active states, and the triggers that transitions wait for. Each has the key under which the graph has added it. New keys are
    // always larger, so both lists are sorted by key
    std::vector<FSMStateUpdateData> activeStates_;
    std::vector<FSMTriggerUpdateData> armedTriggers_;
};

}  // namespace tallivar
