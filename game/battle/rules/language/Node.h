#pragma once

#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {
struct AffixesEffectEventContext;
}

namespace tallivar::rules {

using EventRecord = AffixesEffectEventContext;

// One piece of a rule's tree: a call with its inputs, a constant, or a variable. It keeps no state. The reader has settled the family of
// every node, so the code that evaluates one knows what it gives; an action gives void.
struct Node {
    // False for an input that was left out.
    explicit operator bool() const { return function != nullptr; }

    template <class Value>
    Value Evaluate(const EventRecord& event) const {
        return reinterpret_cast<Value (*)(const Node&, const EventRecord&)>(function)(*this, event);
    }

    void (*function)() = nullptr;
    std::vector<Node> inputs;
    VariableValue constant;  // of a variable, its place in its list
    bool isConstant = false;
};

}  // namespace tallivar::rules
