#pragma once

#include <array>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

// For each hook that is called in passes, the enabled components that have it.
class HookLists {
public:
    // Puts the component on the lists where it belongs now, and takes it off the others.
    void Update(Component& component);
    void AskForStart(Component& component) { starting_.push_back(component); }

    void StartAll();
    template <Hook hook, void (Component::*operation)()>
    void Pass();

private:
    // Newcomers are appended and those who leave leave a hole, so a pass is never disturbed. Tidy puts that right before the next one.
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
