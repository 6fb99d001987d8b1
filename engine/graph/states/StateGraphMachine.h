#pragma once

#include <cstdint>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/scene/Component.h"
#include "engine/graph/states/StateGraph.h"

namespace tallivar {

class GraphVariables;

// Identifies an active action or trigger of a machine. Keys are never reused, so an outdated one has no effect.
using GraphKey = std::uint64_t;

// An interface for the game code that carries out the actions and triggers of a state graph, and updates them. The class must be an Object.
// The passed values are only valid during the call, so copy what is needed later.
class GraphHost {
public:
    virtual void Enter(GraphKey key, int state, const GraphValue& enter, const GraphValue& tick) = 0;
    virtual void Leave(GraphKey key, const GraphValue& exit) = 0;
    virtual void EnterOnce(int state, const GraphValue& enter) = 0;

    // Begins to watch a trigger. "value" has its settings, such as the seconds to wait. When its result equals "waitsFor", the host must
    // call StateGraphMachine::Raise with the key.
    virtual void Arm(GraphKey key, int trigger, bool waitsFor, const GraphValue& value) = 0;
    virtual void Release(GraphKey key, const GraphValue& value) = 0;

    // The object that the graph controls. Values in the graph's file can refer to it as "@self".
    virtual Object* Self() = 0;

protected:
    ~GraphHost() = default;
};

// Runs a state graph for a host. It has no update of its own: it changes states only when a key or an event is raised.
//
// All start states are active in parallel, and a transition leaves only its own state. If its target is already active, nothing more
// happens, but a transition to the same state leaves it and enters it again. On entering a state, the host is first notified of all
// actions, then of all triggers, because triggers search for their actions when they are created. On leaving, triggers come first.
//
// Everything happens inside the call. Keys and events that are raised while a state is being entered or left are processed right
// afterwards, inside the outer call.
class StateGraphMachine : public Component {
public:
    // Sets the graph to run. If the machine is running, it leaves all states of the old graph, then enters the start states of the new one.
    void SetGraph(AssetRef<StateGraph> graph);
    const AssetRef<StateGraph>& Graph() const { return graph_; }

    // Enters the start states, unless the component is disabled. Stopping or disabling the machine leaves all states.
    void Start(GraphHost& host);
    void Stop();
    bool IsRunning() const { return running_; }
    bool IsIn(std::string_view state) const;

    // Called by the host when a trigger has its awaited result. Takes the transition that waits for it, if there still is one.
    void Raise(GraphKey key);

    void OnDisabled() override { Stop(); }
    static void Describe(Fields<StateGraphMachine>& f);

private:
    // A state that the machine is in. Its actions, followed by its transitions, have consecutive GraphKeys.
    struct ActiveState {
        const StateGraph::State* state;
        GraphKey firstKey;

        GraphKey KeyOfTransition(std::size_t index) const { return firstKey + state->deeds.size() + index; }
    };
    struct Request {
        enum class Kind { Restart, Key, Event, KeyOfEvent } kind;
        std::uint64_t which = 0;  // the GraphKey of a transition, or the hash of an event's name
        GraphValue argument;
    };

    void Hear(std::uint32_t event, const GraphValue& argument);
    void Ask(Request request);
    void Serve(const Request& request);
    void ServeWaiting();

    void Restart();
    void Follow(GraphKey key);
    void React(std::uint32_t event, const GraphValue& argument);
    void Enter(const StateGraph::State& state);
    void Leave(std::size_t activeIndex);
    template <class News>
    void TellHost(News tell);
    const GraphValue& ValueOf(const GraphArgument& argument) { return argument.IsConstant() ? argument.constant : Resolved(argument); }
    const GraphValue& Resolved(const GraphArgument& argument);
    const GraphValue& Variable(std::uint32_t name);

    // The graph that was requested. While requests are waiting, this may differ from the one that is running.
    AssetRef<StateGraph> graph_;
    Ref<GraphHost> host_;
    bool running_ = false;

    AssetRef<StateGraph> activeGraph_;
    Ref<GraphHost> activeHost_;
    Ref<GraphVariables> variables_;
    std::vector<ActiveState> active_;  // in the order of entering
    GraphKey nextKey_ = 1;
    GraphValue self_, result_;
    // The values of arguments with variables. They are kept, so that the memory of lists is reused.
    std::unordered_map<const GraphArgument*, GraphValue> resolved_;

    std::vector<Request> waiting_;
    bool busy_ = false;
};

// Events for all running machines, such as "OnMoleDamageCountEvent". Each active state takes its first transition that waits for the event.
class GraphEvents {
public:
    static void Raise(std::string_view name, const GraphValue& argument = {});
};

}  // namespace tallivar
