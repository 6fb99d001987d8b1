#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/animation/machines/StateBehaviour.h"
#include "engine/animation/machines/StateTime.h"
#include "engine/core/fields/Asset.h"

namespace tallivar {

class Clip;

// Something that the game writes into a state machine, and its transitions ask for.
struct MachineValue {
    enum class Kind { Int, Float, Bool, Trigger };

    std::string name;
    std::uint32_t hash = 0;
    Kind kind = Kind::Float;
    double initial = 0;
};

// One way out of a state: { "state": "Walk", "if": "Move > 0.1", "after": 1, "over": 0.1 }.
struct MachineTransition {
    // "Move > 0.1", "Action1 == 2", "Died", "!Ground". A list of them must all hold.
    struct Condition {
        enum class Test { Equal, Unequal, Above, AtLeast, Below, AtMost };

        int value = 0;
        Test test = Test::Unequal;
        double number = 0;

        bool Holds(std::span<const double> values) const;
    };

    int target = 0;
    std::vector<Condition> conditions;
    std::optional<StateTime> after;  // Not before this moment.
    float over = 0;                  // Seconds of blending.
    bool again = false;              // From any state: also where the layer already is.
};

// A state, or a group of states: that is entered through its first member, and its transitions count for all, before their own.
struct MachineState {
    static constexpr int none = -1;

    std::string label;  // The name as it is written, for people.
    std::uint32_t name = 0;
    std::uint32_t path = 0;
    std::uint32_t tag = 0;
    int group = none;
    int firstMember = none;

    // What it shows: an animation of the figure, or a clip.
    std::string animation;
    AssetRef<Clip> clip;
    float speed = 1;
    int speedValue = none;

    std::vector<int> behaviours;
    std::vector<MachineTransition> transitions;
};

struct MachineLayerPlan {
    float weight = 1;
    std::vector<MachineState> states;  // In file order; the layer begins in the first.
    std::vector<MachineTransition> fromAny;

    // The state or group of a full path, else the first of that name, else none.
    int Find(std::uint32_t nameOrPath) const;
    // Where a way to a state or group really leads.
    int EntryOf(int stateOrGroup) const;
    // Also true of a state and itself; false for no state.
    bool IsWithin(int state, int stateOrGroup) const;
};

// The controller of a state machine, as written in content/machines: values, states and the ways between them.
// Many machines run on one plan, and none writes to it. The file's own "states" and "fromAny" are layer 0; "layers" lists further ones.
//
// A file may "include" another and say only what differs. Records merge key by key, so new states come last; null removes a member; and
// a list of ways ("to", "fromAny") goes before the included one, so that a new way is tested first. Further layers are added at the
// end, or changed by number: "layers": { "1": { ... } }. Any other value replaces the included one.
class MachinePlan : public Asset {
public:
    std::vector<MachineValue> values;
    std::vector<MachineLayerPlan> layers;
    std::vector<std::unique_ptr<StateBehaviour>> behaviours;  // The models for each machine's copies, in file order.

    // The place among the values, or none.
    int FindValue(std::uint32_t hash) const;

    void Read(const AssetFile& file, std::string bytes) override;
};

}  // namespace tallivar
