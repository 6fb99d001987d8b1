#pragma once

#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

// The calls that components have asked for with Component::Call.
class DelayedCalls {
public:
    void Add(Component& component, Component::Operation operation, float seconds);
    // All calls of the component if the operation is none.
    void Cancel(const Component& component, Component::Operation operation);
    void MakeThoseDue();

private:
    struct Entry {
        double due;
        std::int64_t number;
        Ref<Component> component;
        Component::Operation operation;
    };

    std::vector<Entry> entries_;  // The next one stands last.
    std::int64_t count_ = 0;
};

}  // namespace tallivar
