#pragma once

#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

// The functions that components have asked to be called later, by Component::Call.
class DelayedCalls {
public:
    void Add(Component& component, Component::Operation operation, float seconds);
    // Cancels the delayed calls of one function of a component. If the function is null, cancels all calls of the component.
    void Cancel(const Component& component, Component::Operation operation);
    void MakeThoseDue();

private:
    struct Entry {
        double due;
        std::int64_t number;
        Ref<Component> component;
        Component::Operation operation;
    };

    std::vector<Entry> entries_;  // Sorted by time; the call that is due next is the last one.
    std::int64_t count_ = 0;
};

}  // namespace tallivar
