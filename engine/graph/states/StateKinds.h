// What the states and transitions of a state graph may name. The game adds its kinds before main, each beside its code:
//
//     using namespace slots;
//     const auto& kind = StateKind::Add("MoveToTarget", 7).Enter(List(Vector3, Vector3 | Number, Number, Optional(Bool))).Tick(Number);
//
// A slot that isn't given takes nothing.
#pragma once

#include <optional>
#include <string_view>

#include "engine/graph/Slot.h"

namespace tallivar {

// Something that a state does for as long as it is active. The host knows it by its id.
struct StateKind {
    int id = 0;
    Slot enter, tick;
    std::optional<Slot> exit;  // like "enter" unless given

    // Adding a name twice throws. Find answers null for one that wasn't added.
    static StateKind& Add(std::string_view name, int id);
    static const StateKind* Find(std::string_view name);

    StateKind& Enter(Slot slot);
    StateKind& Tick(Slot slot);
    StateKind& Exit(Slot slot);
};

// Something that a transition waits for.
struct TriggerKind {
    int id = 0;
    Slot value;

    static TriggerKind& Add(std::string_view name, int id);
    static const TriggerKind* Find(std::string_view name);

    TriggerKind& Value(Slot slot);
};

}  // namespace tallivar
