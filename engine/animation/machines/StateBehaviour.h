#pragma once

#include <cstdint>
#include <string_view>

#include "engine/core/NameHash.h"
#include "engine/core/Object.h"

namespace tallivar {

class StateMachine;

// A state as a layer is in it at one moment. Without a state all hashes are 0.
struct StateInfo {
    std::uint32_t name = 0;  // "Die"
    std::uint32_t path = 0;  // "Death.Die"
    std::uint32_t tag = 0;
    float normalisedTime = 0;  // Runs on past 1, in loops and after the end.
    float length = 0;          // Seconds at the state's own speed; infinite at speed 0.
    float speed = 0;
    bool loop = false;

    explicit operator bool() const { return path != 0; }
    bool IsNamed(std::string_view text) const { return *this && (NameHash(text) == name || NameHash(text) == path); }
    bool IsTagged(std::string_view text) const { return *this && NameHash(text) == tag; }
};

// What the game does while a machine is in a state. It stands under the state's "does", by class name with its fields, and each machine
// has a copy of its own. On a group of states it is entered from outside and left to outside, and gets no updates.
// A step may do anything to its machine; each enter is followed by one leave, unless the machine is rebound.
class StateBehaviour : public Object {
public:
    virtual void OnEnter(StateMachine&, const StateInfo&, int /*layer*/) {}
    virtual void OnUpdate(StateMachine&, const StateInfo&, int /*layer*/) {}
    virtual void OnLeave(StateMachine&, const StateInfo&, int /*layer*/) {}
};

}  // namespace tallivar
