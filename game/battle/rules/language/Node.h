#pragma once

#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {
struct AffixesEffectEventContext;
}

namespace tallivar::rules {

using EventRecord = AffixesEffectEventContext;

// A node in the expression tree of a rule: a function call with its inputs, a constant or a variable. Nodes have no state. The reader of
// rule files has already checked the types, so code that evaluates a node knows the type of its result. Actions return void.
struct Node {
    // False if this is an optional input that the rule file has omitted.
    explicit operator bool() const { return function != nullptr; }

    template <class Value>
    Value Evaluate(const EventRecord& event) const {
        return reinterpret_cast<Value (*)(const Node&, const EventRecord&)>(function)(*this, event);
    }

    void (*function)() = nullptr;
    std::vector<Node> inputs;
    VariableValue constant;  // value of a constant; for a variable, its index in the list of variables
    bool isConstant = false;
};

}  // namespace tallivar::rules
