#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Assigns names to objects in a template, for code that shouldn't depend on their paths.
class ReferenceCollector : public Component {
public:
    struct Entry {
        static void Describe(Fields<Entry>& f);

        std::string key;
        Ref<SceneObject> gameObject;
    };

    static void Describe(Fields<ReferenceCollector>& f);

    // The first object with this key, or null.
    using Component::GetObject;
    SceneObject* GetObject(std::string_view key) const;

    std::vector<Entry> data;
};

}  // namespace tallivar
