#pragma once

// Everyday handling of scene objects:
//   SetInstancesNumber

#include <vector>

#include "engine/core/Log.h"
#include "engine/core/scene/Copy.h"

namespace tallivar {

// Makes the list hold exactly so many live copies of `original`: the dead are dropped, the last are destroyed, the missing are made.
template <std::derived_from<Component> T>
void SetInstancesNumber(std::vector<Ref<T>>& list, const T* original, int number, SceneObject* parent) {
    if (!original) return Log::Error("预制体为空");
    std::erase_if(list, [](const Ref<T>& copy) { return !copy; });
    for (; std::ssize(list) > std::max(number, 0); list.pop_back()) Destroy(list.back()->GetObject());
    while (std::ssize(list) < number) {
        T& copy = Copy(*original, parent);
        if (parent) copy.GetObject().SetName(Format("{0} id:{1}", original->ObjectName(), list.size()));
        list.push_back(copy);
    }
}

}  // namespace tallivar
