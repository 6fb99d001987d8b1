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

// A parameter of a state machine, which the game sets and transitions check.
struct MachineValue {
    enum class Kind { Int, Float, Bool, Trigger };

    std::string name;
    std::uint32_t hash = 0;
    Kind kind = Kind::Float;
    double initial = 0;
};

// A transition such as { "state": "Walk", "if": "Move > 0.1", "after": 1, "over": 0.1 }. It isn't taken before the time "after" within the
// state, and blends into the next one for "over" seconds.
struct MachineTransition {
    // A condition of a transition, for example "Move > 0.1", "Action1 == 2", "Died" or "!Ground". If there are several, all must be true.
    struct Condition {
        enum class Test { Equal, Unequal, Above, AtLeast, Below, AtMost };

        int value = 0;
        Test test = Test::Unequal;
        double number = 0;

        bool Holds(std::span<const double> values) const;
    };

    int target = 0;
    std::vector<Condition> conditions;
    std::optional<StateTime> after;  // the time within the state before which this transition isn't taken
    float over = 0;                  // blending time in seconds
    bool again = false;              // for transitions from any state: allowed even if the layer is already in the target state
};

// A state, or a group of states. Entering a group enters its first member. The transitions of a group apply to all its members, and are
// checked before their own.
struct MachineState {
    static constexpr int none = -1;

    std::string label;  // the state's name, as written in the file
    std::uint32_t name = 0;
    std::uint32_t path = 0;
    std::uint32_t tag = 0;
    int group = none;
    int firstMember = none;

    // What is shown during the state: an animation of the figure, or a clip.
    std::string animation;
    AssetRef<Clip> clip;
    float speed = 1;
    int speedValue = none;

    std::vector<int> behaviours;
    std::vector<MachineTransition> transitions;
};

struct MachineLayerPlan {
    float weight = 1;
    std::vector<MachineState> states;  // in the order of the file; the layer starts in the first one
    std::vector<MachineTransition> fromAny;

    // Finds a state or group by the NameHash of its full path or its name, and returns its index. If several have the name, returns the
    // first one; if none has it, -1.
    int Find(std::uint32_t nameOrPath) const;
    // The state that is entered by a transition to this state or group: for a group, its first member.
    int EntryOf(int stateOrGroup) const;
    // Whether a state is inside a group. Also true if both are the same state. False if the state is -1, which stands for none.
    bool IsWithin(int state, int stateOrGroup) const;
};

// The definition of a state machine from content/machines: parameters, states and transitions. It is shared by all machines that use it,
// and never changes. "states" and "fromAny" define layer 0, and "layers" further ones.
//
// A file may "include" another one and contain only the differences. Records are merged key by key, with new states at the end. Null
// removes a member. Lists of transitions ("to", "fromAny") are put before the included ones, so that new transitions are checked first.
// Further layers are added at the end, or changed by number: "layers": { "1": { ... } }. Any other value replaces the included one.
class MachinePlan : public Asset {
public:
    std::vector<MachineValue> values;
    std::vector<MachineLayerPlan> layers;
    std::vector<std::unique_ptr<StateBehaviour>> behaviours;  // prototypes that each machine copies, in the order of the file

    // The index of the parameter whose name has this NameHash, or -1.
    int FindValue(std::uint32_t hash) const;

    void Read(const AssetFile& file, std::string bytes) override;

private:
    void Fill(const Json& json);
};

}  // namespace tallivar
