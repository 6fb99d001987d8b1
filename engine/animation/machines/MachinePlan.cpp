/*
 * Answers what a running layer and the file reader ask of a plan: whether a condition holds, which
 * index a hash has, and how states and groups contain each other.
 */
#include "engine/animation/machines/MachinePlan.h"

#include <algorithm>

namespace tallivar {
namespace {

template <class T>
int IndexOf(const std::vector<T>& list, std::uint32_t T::*key, std::uint32_t wanted) {
    const auto found = std::ranges::find(list, wanted, key);
    return found == list.end() ? MachineState::none : static_cast<int>(found - list.begin());
}

}  // namespace

bool MachineTransition::Condition::Holds(std::span<const double> values) const {
    const double now = values[value];
    switch (test) {
        case Test::Equal: return now == number;
        case Test::Unequal: return now != number;
        case Test::Above: return now > number;
        case Test::AtLeast: return now >= number;
        case Test::Below: return now < number;
        case Test::AtMost: return now <= number;
    }
    return false;
}

int MachineLayerPlan::Find(std::uint32_t nameOrPath) const {
    // A full path wins over a name: a top-level "Walk" is found even if "Ground.Walk" comes
    // earlier in the list.
    const int byPath = IndexOf(states, &MachineState::path, nameOrPath);
    return byPath != MachineState::none ? byPath : IndexOf(states, &MachineState::name, nameOrPath);
}

// The first member may be a group itself, so this descends until it reaches a state without
// members.
int MachineLayerPlan::EntryOf(int stateOrGroup) const {
    while (states[stateOrGroup].firstMember != MachineState::none) stateOrGroup = states[stateOrGroup].firstMember;
    return stateOrGroup;
}

// Climbs from the state through its groups and ends at none if the wanted one isn't among them.
bool MachineLayerPlan::IsWithin(int state, int stateOrGroup) const {
    while (state != MachineState::none && state != stateOrGroup) state = states[state].group;
    return state != MachineState::none;
}

int MachinePlan::FindValue(std::uint32_t hash) const { return IndexOf(values, &MachineValue::hash, hash); }

}  // namespace tallivar
