#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/clips/Clip.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/FieldPath.h"

namespace tallivar {

class SceneObject;

// A clip whose tracks are resolved to objects and fields, so that no search is necessary while it is playing.
class BoundClip {
public:
    // Finds the targets of the clip's tracks at and below this object, inactive ones too. A track without a target is logged once and
    // ignored.
    BoundClip(AssetRef<Clip> clip, SceneObject& root);

    // Whether the clip can go on with the targets that were found. False if one was missing or has moved in the tree, so that a new search
    // could find others.
    bool StillFits(const SceneObject& root) const;

    // Sets all animated values to those at this time of the clip. Tracks whose object was destroyed meanwhile are skipped.
    void Show(float time);
    // Makes the next Show write all values, even texts and asset addresses that haven't changed.
    void Restart();

    // Adds an error for each track of a clip that has no target below this object.
    static void Check(const Clip& clip, SceneObject& root, std::vector<std::string>& faults);

private:
    using OwnSetter = void (*)(SceneObject&, Vec4 numbers, int width);

    struct Binding {
        const Clip::Line* line = nullptr;
        const SceneObject* object = nullptr;  // the object that contains the target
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
