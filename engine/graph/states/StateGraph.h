#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/graph/Slot.h"

namespace tallivar {

// A creature's mind as it is written down, in content/minds/NAME.json: states, what each does, and what leads out of it.
// It holds no behaviour; see StateKinds.h for the names, and StateGraphMachine for how it runs.
//
//     { "Approach": { "start": true,
//                     "do": [ { "MoveToTarget": { "enter": [[1, 0, 0], 0.8, 1], "tick": 1 } } ],
//                     "go": [ { "to": "Rest", "when": "Wait", "value": [0.3, 0.3] },
//                             { "to": "Flee", "event": "OnMoleDamageCountEvent", "is": "@self" } ] }, ... }
//
// In "do", a missing "exit" is the "enter" value, and "once": true enters without a key and never leaves. In "go", "not": true waits for
// false. "@home" is a variable on the machine's object, "@self" the character that the host moves, "@result" the last event's argument.
class StateGraph : public Asset {
public:
    struct Deed {
        int kind = 0;
        bool once = false;
        GraphArgument enter, tick, exit;
    };
    // It waits for an event if it names one, else for its trigger.
    struct Transition {
        int target = 0;
        int trigger = 0;
        bool waitsFor = true;
        GraphArgument value;
        std::uint32_t event = 0;
        std::optional<GraphArgument> onlyWith;  // the event's argument must be this
    };
    struct State {
        std::string name;
        bool start = false;
        std::vector<Deed> deeds;
        std::vector<Transition> transitions;
    };

    std::span<const State> States() const { return states_; }

    // Both throw JsonError for the first fault.
    void Read(const AssetFile& file, std::string bytes) override;
    void Load(const Json& json);

private:
    std::vector<State> states_;
};

}  // namespace tallivar
