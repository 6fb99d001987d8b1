#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "engine/ui/places/Rect.h"
#include "game/config/enums/RunKinds.h"
#include "game/ui/battle/controls/WidgetPool.h"

namespace tallivar {

class Camera;
class Picture;
class SceneObject;

// One indicator, with the icon of its type and an arrow that points at the target.
class ComTargetingInstruction final : public RectComponent {
public:
    static void Describe(Fields<ComTargetingInstruction>& f);

    Ref<Picture> image;
    Ref<SceneObject> rotater;  // the arrow, which points to the right at angle 0

    void SetType(TargetInstructionType type);
};

// Shows indicators at the edge of the screen for registered objects that are out of view.
class UITargetingInstructions final : public Component {
public:
    static void Describe(Fields<UITargetingInstructions>& f);

    Ref<ComTargetingInstruction> indicatorPrefab;

    // Shows an indicator for this object while it is out of view, or changes the type of its indicator. Objects that are destroyed or
    // returned to their pool are removed automatically.
    void Register(SceneObject& target, TargetInstructionType type);
    void UnRegister(const SceneObject& target);
    void ResetAll();

    void OnLate() override;

private:
    struct Target {
        Ref<SceneObject> object;
        int deactivations;
        TargetInstructionType type;
        Ref<ComTargetingInstruction> indicator;
    };

    void Follow(Target& target, const Camera& camera);

    std::vector<Target> targets_;
    WidgetPool<ComTargetingInstruction> indicators_;
};

}  // namespace tallivar
