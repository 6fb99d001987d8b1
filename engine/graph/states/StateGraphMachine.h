#pragma once

#include <cstdint>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/scene/Component.h"
#include "engine/graph/states/StateGraph.h"

namespace tallivar {

class GraphVariables;

// Names one entered deed or armed trigger of a machine. Keys are never used twice, so a late one can do no harm.
using GraphKey = std::uint64_t;

// The game's side of a state graph: it knows what the kinds of state and trigger do, and ticks them. It is an Object.
// Values hold for the call; copy what is needed later.
class GraphHost {
public:
    virtual void Enter(GraphKey key, int state, const GraphValue& enter, const GraphValue& tick) = 0;
    virtual void Leave(GraphKey key, const GraphValue& exit) = 0;
    virtual void EnterOnce(int state, const GraphValue& enter) = 0;

    // When the trigger answers "waitsFor", the host raises the key on the machine.
    virtual void Arm(GraphKey key, int trigger, bool waitsFor, const GraphValue& value) = 0;
    virtual void Release(GraphKey key, const GraphValue& value) = 0;

    // The object that it moves: "@self".
    virtual Object* Self() = 0;

protected:
    ~GraphHost() = default;
};

// Runs a state graph for a host. It has no tick: it moves only when a key or an event is raised.
//
// Start states run side by side, and a transition leaves only its own state. If its target is active already, that is all; one to the
// same state leaves and enters fully. Entering tells the host first of every deed, then of every trigger, because triggers look up their
// companions when they are made; leaving goes triggers first.
//
// Everything acts inside the call. What arrives while a state is being entered or left follows right after, inside the outer call.
class StateGraphMachine : public Component {
public:
    // A running machine leaves the old graph fully, then enters the new one.
    void SetGraph(AssetRef<StateGraph> graph);
    const AssetRef<StateGraph>& Graph() const { return graph_; }

    // Begins afresh, unless it is switched off. Stopping leaves all states, and so does switching it off.
    void Start(GraphHost& host);
    void Stop();
    bool IsRunning() const { return running_; }
    bool IsIn(std::string_view state) const;

    // Takes the transition that waits for this key, if any does.
    void Raise(GraphKey key);

    void OnDisabled() override { Stop(); }
    static void Describe(Fields<StateGraphMachine>& f);

private:
    // An active state has a key for each of its deeds, then one for each of its transitions, counted from the first.
    struct ActiveState {
        const StateGraph::State* state;
        GraphKey firstKey;

        GraphKey KeyOfTransition(std::size_t index) const { return firstKey + state->deeds.size() + index; }
    };
    struct Request {
        enum class Kind { Restart, Key, Event, KeyOfEvent } kind;
        std::uint64_t which = 0;  // the key, or the hash of the event's name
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

    // What it was told to run. While requests wait, this may be ahead of what it does run.
    AssetRef<StateGraph> graph_;
    Ref<GraphHost> host_;
    bool running_ = false;

    AssetRef<StateGraph> activeGraph_;
    Ref<GraphHost> activeHost_;
    Ref<GraphVariables> variables_;
    std::vector<ActiveState> active_;  // in the order of entering
    GraphKey nextKey_ = 1;
    GraphValue self_, result_;
    std::unordered_map<const GraphArgument*, GraphValue> resolved_;  // kept, so that lists with variables find their memory again

    std::vector<Request> waiting_;
    bool busy_ = false;
};

// News for every running machine: "OnMoleDamageCountEvent". Each active state takes the first of its transitions that waits for it.
class GraphEvents {
public:
    static void Raise(std::string_view name, const GraphValue& argument = {});
};

}  // namespace tallivar
