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

// One indicator: the icon of its kind, and an arrow that circles it.
class ComTargetingInstruction final : public RectComponent {
public:
    static void Describe(Fields<ComTargetingInstruction>& f);

    Ref<Picture> image;
    Ref<SceneObject> rotater;  // points to the right when it isn't turned

    void SetType(TargetInstructionType type);
};

// Points from the rim of the screen at the registered objects that can't be seen.
class UITargetingInstructions final : public Component {
public:
    static void Describe(Fields<UITargetingInstructions>& f);

    Ref<ComTargetingInstruction> indicatorPrefab;

    // A second call changes the type. An object that is destroyed or goes back to its pool is forgotten.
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
