#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/clips/Clip.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/FieldPath.h"

namespace tallivar {

class SceneObject;

// A clip whose lines have found their objects and fields, so that showing a moment looks nothing up.
class BoundClip {
public:
    // Inactive children are found too. A line that finds nothing is logged once and left out.
    BoundClip(AssetRef<Clip> clip, SceneObject& root);

    // Whether a new one would be the same: all lines have found something, which still stands where it was found.
    bool StillFits(const SceneObject& root) const;

    // Lines whose object has gone meanwhile are skipped.
    void Show(float time);
    // Texts and addresses are written only when they change. After this the next Show writes them in any case.
    void Restart();

    // Adds a fault for each line of a clip that would find nothing below this object.
    static void Check(const Clip& clip, SceneObject& root, std::vector<std::string>& faults);

private:
    using OwnSetter = void (*)(SceneObject&, Vec4 numbers, int width);

    struct Binding {
        const Clip::Line* line = nullptr;
        const SceneObject* object = nullptr;  // the one that has the target, and dies with it at the latest
        Ref<Object> target;
        void* address = nullptr;
        OwnSetter own = nullptr;
        std::optional<FieldPath> field;
        const Clip::Line::Change* shown = nullptr;
    };

    static std::optional<Binding> Bind(const Clip::Line& line, SceneObject& root);
    static void ShowNumbers(const Binding& binding, float time);
    void ShowChange(Binding& binding, float time) const;

    AssetRef<Clip> clip_;
    std::vector<Binding> bindings_;
};

}  // namespace tallivar
