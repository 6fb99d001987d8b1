#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/graph/Slot.h"

namespace tallivar {

// The AI of a creature, from content/minds/NAME.json: states, their actions, and the transitions between them. This class only stores the
// graph; StateKinds.h has the kinds of actions and triggers, and StateGraphMachine runs it.
//
//     { "Approach": { "start": true,
//                     "do": [ { "MoveToTarget": { "enter": [[1, 0, 0], 0.8, 1], "tick": 1 } } ],
//                     "go": [ { "to": "Rest", "when": "Wait", "value": [0.3, 0.3] },
//                             { "to": "Flee", "event": "OnMoleDamageCountEvent", "is": "@self" } ] }, ... }
//
// In "do", "exit" defaults to the value of "enter". An action with "once": true is only entered, and neither updated nor left. In "go",
// "not": true waits until the trigger is false. "@home" is a variable on the machine's object, "@self" the object that the graph controls,
// and "@result" the last event's argument.
class StateGraph : public Asset {
public:
    struct Deed {
        int kind = 0;
        bool once = false;
        GraphArgument enter, tick, exit;
    };
    // A way from one state to another. It is taken when "event" is raised. If no event is set, it is taken when its trigger, a condition
    // such as "Wait", is true, or false if "waitsFor" is false.
    struct Transition {
        int target = 0;
        int trigger = 0;
        bool waitsFor = true;
        GraphArgument value;
        std::uint32_t event = 0;
        std::optional<GraphArgument> onlyWith;  // if set, the event's argument must be equal to this
    };
    struct State {
        std::string name;
        bool start = false;
        std::vector<Deed> deeds;
        std::vector<Transition> transitions;
    };

    std::span<const State> States() const { return states_; }

    // Reads the graph. Both functions throw JsonError for the first error.
    void Read(const AssetFile& file, std::string bytes) override;
    void Load(const Json& json);

private:
    std::vector<State> states_;
};

}  // namespace tallivar
