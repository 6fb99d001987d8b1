// The kinds of actions and triggers that state graphs can use. The game registers each kind before main, next to its code, with its name in
// files and an id that only the game's GraphHost interprets:
//
//     using namespace slots;
//     const auto& kind = StateKind::Add("MoveToTarget", 7).Enter(List(Vector3, Vector3 | Number, Number, Optional(Bool))).Tick(Number);
//
// A slot that isn't defined takes no value.
#pragma once

#include <optional>
#include <string_view>

#include "engine/graph/Slot.h"

namespace tallivar {

// A kind of action that a state can do while it is active.
struct StateKind {
    int id = 0;
    Slot enter, tick;
    std::optional<Slot> exit;  // the type of the value for GraphHost::Leave; the same as "enter" unless defined

    // Registers a kind of action, or finds one by its name. GraphHost gets the id instead of the name. Add throws if the name is already
    // used. Find returns null for an unknown name.
    static StateKind& Add(std::string_view name, int id);
    static const StateKind* Find(std::string_view name);

    StateKind& Enter(Slot slot);
    StateKind& Tick(Slot slot);
    StateKind& Exit(Slot slot);
};

// A kind of condition that a transition can wait for.
struct TriggerKind {
    int id = 0;
    Slot value;

    static TriggerKind& Add(std::string_view name, int id);
    static const TriggerKind* Find(std::string_view name);

    TriggerKind& Value(Slot slot);
};

}  // namespace tallivar
