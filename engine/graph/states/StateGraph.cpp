/*
 * Builds a StateGraph from JSON and checks it while reading, so that a machine works with indexes,
 * ids and hashes instead of names. Load goes through each state's deeds and transitions, turns
 * target names into indexes of states in the same file, and has the slots of StateKind and
 * TriggerKind parse the values. Errors are thrown as JsonError, and nothing is stored until the
 * whole graph has been read.
 */
#include "engine/graph/states/StateGraph.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/JsonPlaces.h"
#include "engine/core/NameHash.h"
#include "engine/core/text/Format.h"
#include "engine/graph/GraphFile.h"
#include "engine/graph/states/StateKinds.h"

namespace tallivar {
namespace {

bool IsSet(const Json& record, std::string_view key) { return record.Find(key) && record[key].Flag(); }

StateGraph::Deed ReadDeed(const Json& json) {
    if (!json.IsRecord() || json.Size() != 1) json.Expected("{ \"Kind\": { ... } } in \"do\"");
    const auto& [name, values] = json.Members().front();
    const StateKind* kind = StateKind::Find(name);
    if (!kind) throw JsonError(Format("do: there is no kind of state \"{0}\"", name));

    StateGraph::Deed deed{.kind = kind->id};
    GraphFile::At(name, [&] {
        ExpectOnly(values, {"enter", "tick", "exit", "once"});
        deed.once = IsSet(values, "once");
        deed.enter = kind->enter.Read(values["enter"], "enter");
        if (deed.once) {
            if (values.Find("tick") || values.Find("exit")) throw JsonError("what is done once has no tick and no exit");
            return;
        }
        deed.tick = kind->tick.Read(values["tick"], "tick");
        // A kind without a slot for exit reads it like enter. A defaulted exit is a separate copy,
        // so its variables are looked up again on leaving and may differ from the values at entry.
        deed.exit = values.Find("exit") ? (kind->exit ? *kind->exit : kind->enter).Read(values["exit"], "exit") : deed.enter;
    });
    return deed;
}

void ReadTrigger(const Json& json, StateGraph::Transition& transition) {
    ExpectOnly(json, {"to", "when", "value", "not"});
    const TriggerKind* kind = TriggerKind::Find(json["when"].Text());
    if (!kind) throw JsonError(Format("when: there is no trigger \"{0}\"", json["when"].Text()));
    transition.trigger = kind->id;
    transition.waitsFor = !IsSet(json, "not");
    transition.value = kind->value.Read(json["value"], "value");
}

void ReadEvent(const Json& json, StateGraph::Transition& transition) {
    ExpectOnly(json, {"to", "event", "is"});
    transition.event = NameHash(json["event"].Text());
    // Event 0 marks a transition that waits for a trigger, so a name with that hash can't be used.
    if (transition.event == 0) json["event"].Expected("an event's name");
    if (json.Find("is")) transition.onlyWith = slots::Anything.Read(json["is"], "is");
}

StateGraph::Transition ReadTransition(const Json& json, const GraphFile& file) {
    if (!json["to"].IsText()) throw JsonError("\"to\" must name a state");
    StateGraph::Transition transition{.target = file.IndexOf(json["to"].Text())};
    // If both keys are present, "when" wins, and ReadTrigger's list of allowed keys has no
    // "event".
    if (json.Find("when")) {
        ReadTrigger(json, transition);
    } else if (json.Find("event")) {
        ReadEvent(json, transition);
    } else {
        throw JsonError("a transition needs \"when\" or \"event\"");
    }
    return transition;
}

}  // namespace

REGISTER_ASSET(StateGraph, .folder = "minds");

void StateGraph::Read(const AssetFile& file, std::string bytes) { Load(Json::Parse(bytes)); }

void StateGraph::Load(const Json& json) {
    const GraphFile file(json, "state");
    std::vector<State> states(file.Size());
    file.ForEach([&](std::size_t index, const Json& entry) {
        ExpectOnly(entry, {"start", "do", "go"});
        State& state = states[index];
        state.name = file.NameAt(index);
        state.start = IsSet(entry, "start");
        for (const Json& deed : ItemsOf(entry["do"])) state.deeds.push_back(ReadDeed(deed));
        for (const Json& way : ItemsOf(entry["go"])) {
            // The transition is added after it is read, so the current size is its index: an error
            // in the first one is placed at go[0].
            GraphFile::At(Format("go[{0}]", state.transitions.size()), [&] { state.transitions.push_back(ReadTransition(way, file)); });
        }
    });
    if (std::ranges::none_of(states, &State::start)) throw JsonError("no state has \"start\": true");
    // Reached only if nothing was thrown, so a failed load keeps the previous states.
    states_ = std::move(states);
}

}  // namespace tallivar
