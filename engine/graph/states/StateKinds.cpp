/*
 * Keeps the kinds in two maps by name, one for StateKind and one for TriggerKind, behind templates
 * that both types share. Add returns the entry in the map itself, so the chained calls that define
 * slots change the registered kind.
 */
#include "engine/graph/states/StateKinds.h"

#include <map>
#include <stdexcept>
#include <string>

namespace tallivar {
namespace {

template <class Kind>
std::map<std::string, Kind, std::less<>>& Registry() {
    // Created on first use, so a static initialiser in another file can register a kind whatever
    // the order in which files are initialised.
    static std::map<std::string, Kind, std::less<>> kinds;
    return kinds;
}

template <class Kind>
Kind& AddKind(std::string_view name, int id) {
    // If the name is taken, emplace leaves the old entry as it is. References to entries stay
    // valid, because a map never moves its elements.
    const auto [entry, isNew] = Registry<Kind>().emplace(name, Kind{.id = id});
    if (!isNew) throw std::logic_error("State graphs already know " + std::string(name));
    return entry->second;
}

template <class Kind>
const Kind* FindKind(std::string_view name) {
    const auto found = Registry<Kind>().find(name);
    return found == Registry<Kind>().end() ? nullptr : &found->second;
}

}  // namespace

StateKind& StateKind::Add(std::string_view name, int id) { return AddKind<StateKind>(name, id); }

const StateKind* StateKind::Find(std::string_view name) { return FindKind<StateKind>(name); }

StateKind& StateKind::Enter(Slot slot) {
    enter = std::move(slot);
    return *this;
}

StateKind& StateKind::Tick(Slot slot) {
    tick = std::move(slot);
    return *this;
}

StateKind& StateKind::Exit(Slot slot) {
    exit = std::move(slot);
    return *this;
}

TriggerKind& TriggerKind::Add(std::string_view name, int id) { return AddKind<TriggerKind>(name, id); }

const TriggerKind* TriggerKind::Find(std::string_view name) { return FindKind<TriggerKind>(name); }

TriggerKind& TriggerKind::Value(Slot slot) {
    value = std::move(slot);
    return *this;
}

}  // namespace tallivar
