#pragma once

#include <array>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

// For each hook that is called in every frame or physics step, a list of the enabled components that override it.
class HookLists {
public:
    // Adds the component to the lists of the hooks that it needs now, and removes it from the others.
    void Update(Component& component);
    void AskForStart(Component& component) { starting_.push_back(component); }

    void StartAll();
    template <Hook hook, void (Component::*operation)()>
    void Pass();

private:
    // The components for one hook. New ones are appended, and removed ones leave a gap, so that a running loop is never disturbed. Tidy
    // closes the gaps before the next loop.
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
