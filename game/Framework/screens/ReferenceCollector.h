#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Gives names to parts of a template, for code that would rather not know their paths.
class ReferenceCollector : public Component {
public:
    struct Entry {
        static void Describe(Fields<Entry>& f);

        std::string key;
        Ref<SceneObject> gameObject;
    };

    static void Describe(Fields<ReferenceCollector>& f);

    // The first one of that key, or none.
    using Component::GetObject;
    SceneObject* GetObject(std::string_view key) const;

    std::vector<Entry> data;
};

}  // namespace tallivar
