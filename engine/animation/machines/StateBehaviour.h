#pragma once

#include <cstdint>
#include <string_view>

#include "engine/core/NameHash.h"
#include "engine/core/Object.h"

namespace tallivar {

class StateMachine;

// Information on the state that a layer is in at one moment. If it is in no state, all hashes are 0.
struct StateInfo {
    std::uint32_t name = 0;  // the hash of the state's name, such as "Die"
    std::uint32_t path = 0;  // the hash of the state's full path, such as "Death.Die"
    std::uint32_t tag = 0;
    float normalisedTime = 0;  // the time in the state as a fraction of its length; more than 1 in later loops and after the end
    float length = 0;          // in seconds at the state's own speed; infinite at speed 0
    float speed = 0;
    bool loop = false;

    explicit operator bool() const { return path != 0; }
    bool IsNamed(std::string_view text) const { return *this && (NameHash(text) == name || NameHash(text) == path); }
    bool IsTagged(std::string_view text) const { return *this && NameHash(text) == tag; }
};

// Game code that runs while a machine is in a state. In the machine's file, it is listed under the state's "does" by its class name, with
// its fields. Each machine has its own copy. If it is listed for a group of states, OnEnter and OnLeave are called for the group as a
// whole, and OnUpdate isn't called. The functions may do anything to the machine. Each OnEnter is followed by exactly one OnLeave, unless
// the machine is reset.
class StateBehaviour : public Object {
public:
    virtual void OnEnter(StateMachine&, const StateInfo&, int /*layer*/) {}
    virtual void OnUpdate(StateMachine&, const StateInfo&, int /*layer*/) {}
    virtual void OnLeave(StateMachine&, const StateInfo&, int /*layer*/) {}
};

}  // namespace tallivar
