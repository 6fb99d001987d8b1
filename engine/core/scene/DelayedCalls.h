#pragma once

#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

// The pending calls of Component::Call.
class DelayedCalls {
public:
    void Add(Component& component, Component::Operation operation, float seconds);
    // With a null operation, cancels all calls of the component.
    void Cancel(const Component& component, Component::Operation operation);
    void MakeThoseDue();

private:
    struct Entry {
        double due;
        std::int64_t number;
        Ref<Component> component;
        Component::Operation operation;
    };

    std::vector<Entry> entries_;  // Sorted; the next one due stands last.
    std::int64_t count_ = 0;
};

}  // namespace tallivar
