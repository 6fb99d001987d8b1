/*
 * Runs the active states of a StateGraph and tells a GraphHost what to enter, leave and watch.
 * Starting, stopping, a new graph, keys and events become requests to Ask, which serves one at a
 * time and queues those that arrive meanwhile. An event is turned into the keys of matching
 * transitions, and Follow uses a key to leave its state and enter the target. Graph and host are
 * swapped only in Restart, so old states are left through the host that was active for them.
 */
#include "engine/graph/states/StateGraphMachine.h"

#include <algorithm>

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/NameHash.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/Blackboard.h"

namespace tallivar {
namespace {

constexpr std::size_t mostRequestsInOneCall = 1000;

struct RunningMachines {
    // Machines subscribe in Start and unsubscribe in Stop, so one GraphEvents::Raise reaches those
    // that run.
    Event<std::uint32_t, GraphValue> onEvent;
};

}  // namespace

void GraphEvents::Raise(std::string_view name, const GraphValue& argument) {
    The<RunningMachines>().onEvent.Raise(NameHash(name), argument);
}

void StateGraphMachine::Describe(Fields<StateGraphMachine>& f) { f("graph", &StateGraphMachine::Graph, &StateGraphMachine::SetGraph); }
REGISTER(StateGraphMachine);

void StateGraphMachine::SetGraph(AssetRef<StateGraph> graph) {
    graph_ = std::move(graph);
    if (running_) Ask({Request::Kind::Restart});
}

void StateGraphMachine::Start(GraphHost& host) {
    if (!Enabled() || !GetObject().IsActive()) return;
    if (!running_) The<RunningMachines>().onEvent.Add(this, &StateGraphMachine::Hear);
    running_ = true;
    host_ = host;
    Ask({Request::Kind::Restart});
}

void StateGraphMachine::Stop() {
    if (!running_) return;
    The<RunningMachines>().onEvent.Remove(this, &StateGraphMachine::Hear);
    // Cleared before the request, so that Restart leaves the states and enters none. If a host
    // stops the machine during a callback, keys and events that still wait are skipped too.
    running_ = false;
    Ask({Request::Kind::Restart});
}

bool StateGraphMachine::IsIn(std::string_view state) const {
    return std::ranges::any_of(active_, [&](const ActiveState& active) { return active.state->name == state; });
}

void StateGraphMachine::Raise(GraphKey key) { Ask({Request::Kind::Key, key}); }

void StateGraphMachine::Hear(std::uint32_t event, const GraphValue& argument) { Ask({Request::Kind::Event, event, argument}); }

void StateGraphMachine::Ask(Request request) {
    if (busy_) return waiting_.push_back(std::move(request));
    busy_ = true;
    Serve(request);
    if (!waiting_.empty()) ServeWaiting();
    busy_ = false;
}

void StateGraphMachine::ServeWaiting() {
    for (std::size_t i = 0; i < waiting_.size(); ++i) {
        // Ends a cycle of states that keep triggering each other at once. After 1000 waiting
        // requests, the rest are dropped.
        if (i == mostRequestsInOneCall) {
            Log::ErrorOnce("The mind of {0} goes round in a circle.", ObjectName());
            break;
        }
        // Moved out first, since new requests can reallocate the vector while this one is in use.
        Serve(Request(std::move(waiting_[i])));
    }
    waiting_.clear();
}

void StateGraphMachine::Serve(const Request& request) {
    // Comes before the check of running_ because Stop has already cleared it.
    if (request.kind == Request::Kind::Restart) return Restart();
    if (!running_) return;
    if (request.kind == Request::Kind::Event) return React(static_cast<std::uint32_t>(request.which), request.argument);
    // Set before the transition is taken, so "@result" has this argument in both exit and enter
    // values.
    if (request.kind == Request::Kind::KeyOfEvent) result_ = request.argument;
    Follow(request.which);
}

void StateGraphMachine::Restart() {
    while (!active_.empty()) Leave(0);
    // The map's keys are addresses of arguments inside the old graph.
    if (activeGraph_ != graph_) resolved_.clear();
    activeGraph_ = graph_;
    activeHost_ = host_;
    variables_ = Get<GraphVariables>();
    result_ = {};
    if (!activeGraph_) return;
    for (const StateGraph::State& state : activeGraph_->States()) {
        if (state.start && running_) Enter(state);
    }
}

void StateGraphMachine::Follow(GraphKey key) {
    for (std::size_t i = 0; i < active_.size(); ++i) {
        const StateGraph::State& source = *active_[i].state;
        const GraphKey first = active_[i].KeyOfTransition(0);
        // With a first key of 5, 2 deeds and 3 transitions, the transitions have keys 7 to 9, and
        // key 8 means index 1. The key of a state that was left matches nothing.
        if (key < first || key >= first + source.transitions.size()) continue;

        const StateGraph::State& target = activeGraph_->States()[source.transitions[key - first].target];
        Leave(i);
        if (std::ranges::find(active_, &target, &ActiveState::state) == active_.end()) Enter(target);
        return;
    }
}

// The transitions are chosen before any is taken, so that the event doesn't affect states that it has just activated.
void StateGraphMachine::React(std::uint32_t event, const GraphValue& argument) {
    for (const ActiveState& active : active_) {
        const std::vector<StateGraph::Transition>& transitions = active.state->transitions;
        const auto waiting = std::ranges::find_if(transitions, [&](const StateGraph::Transition& transition) {
            // An "@result" in "is" still means the previous event's argument here, because result_
            // changes only when the queued key is served.
            return transition.event == event && (!transition.onlyWith || ValueOf(*transition.onlyWith) == argument);
        });
        if (waiting == transitions.end()) continue;
        waiting_.push_back({Request::Kind::KeyOfEvent, active.KeyOfTransition(waiting - transitions.begin()), argument});
    }
}

void StateGraphMachine::Enter(const StateGraph::State& state) {
    GraphKey key = nextKey_;
    // Deeds done once and transitions with events use up keys too, although the host isn't given
    // them, so that a key's offset gives its place in the state.
    nextKey_ += state.deeds.size() + state.transitions.size();
    active_.push_back({&state, key});

    for (const StateGraph::Deed& deed : state.deeds) {
        if (deed.once) {
            TellHost([&](GraphHost& host) { host.EnterOnce(deed.kind, ValueOf(deed.enter)); });
        } else {
            TellHost([&](GraphHost& host) { host.Enter(key, deed.kind, ValueOf(deed.enter), ValueOf(deed.tick)); });
        }
        ++key;
    }
    for (const StateGraph::Transition& way : state.transitions) {
        if (way.event == 0) TellHost([&](GraphHost& host) { host.Arm(key, way.trigger, way.waitsFor, ValueOf(way.value)); });
        ++key;
    }
}

void StateGraphMachine::Leave(std::size_t activeIndex) {
    // A copy, because erasing invalidates the element. The state is removed first, so IsIn no
    // longer finds it while the host is told.
    const ActiveState left = active_[activeIndex];
    active_.erase(active_.begin() + static_cast<std::ptrdiff_t>(activeIndex));

    GraphKey key = left.KeyOfTransition(0);
    for (const StateGraph::Transition& way : left.state->transitions) {
        if (way.event == 0) TellHost([&](GraphHost& host) { host.Release(key, ValueOf(way.value)); });
        ++key;
    }
    key = left.firstKey;
    for (const StateGraph::Deed& deed : left.state->deeds) {
        if (!deed.once) TellHost([&](GraphHost& host) { host.Leave(key, ValueOf(deed.exit)); });
        ++key;
    }
}

template <class News>
void StateGraphMachine::TellHost(News tell) {
    // An exception is logged here, so the remaining notifications and the change of state still go
    // through.
    try {
        if (GraphHost* host = activeHost_.Get()) tell(*host);
    } catch (...) {
        Log::Caught(ObjectName());
    }
}

const GraphValue& StateGraphMachine::Resolved(const GraphArgument& argument) {
    // References into an unordered_map stay valid when it grows, so enter and tick can both be
    // resolved for one call.
    GraphValue& value = resolved_[&argument];
    argument.Resolve(value, [&](std::uint32_t name) -> const GraphValue& { return Variable(name); });
    return value;
}

const GraphValue& StateGraphMachine::Variable(std::uint32_t name) {
    static const GraphValue none;
    // Kept in a member because the caller gets a reference.
    if (name == NameHash("self")) return self_ = activeHost_ ? activeHost_->Self() : nullptr;
    if (name == NameHash("result")) return result_;
    return variables_ ? variables_->Get(name) : none;
}

}  // namespace tallivar
