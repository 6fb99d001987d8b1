#pragma once

#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {
struct AffixesEffectEventContext;
}

namespace tallivar::rules {

using EventRecord = AffixesEffectEventContext;

// A node in the expression tree of a rule: a call with its inputs, a constant or a variable. Nodes have no state. The reader has already
// checked the families, so whoever evaluates a node knows the type of its result. Actions return void.
struct Node {
    // False if the input was omitted.
    explicit operator bool() const { return function != nullptr; }

    template <class Value>
    Value Evaluate(const EventRecord& event) const {
        return reinterpret_cast<Value (*)(const Node&, const EventRecord&)>(function)(*this, event);
    }

    void (*function)() = nullptr;
    std::vector<Node> inputs;
    VariableValue constant;  // for a variable, its index in its list
    bool isConstant = false;
};

}  // namespace tallivar::rules
