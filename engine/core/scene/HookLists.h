#pragma once

#include <array>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

// For each hook that is called in passes, the enabled components that override it.
class HookLists {
public:
    // Adds the component to the lists where it belongs now, and removes it from the others.
    void Update(Component& component);
    void AskForStart(Component& component) { starting_.push_back(component); }

    void StartAll();
    template <Hook hook, void (Component::*operation)()>
    void Pass();

private:
    // New components are appended, and removed ones leave a gap, so a running pass is never disturbed. Tidy closes the gaps before the next
    // pass.
    struct List {
        std::vector<Component*> members;
        size_t sorted = 0;
        bool hasHoles = false;
    };

    void Tidy(Hook hook);

    std::array<List, 3> lists_;
    std::vector<Ref<Component>> starting_;
    std::vector<Component*> round_;
};

}  // namespace tallivar
