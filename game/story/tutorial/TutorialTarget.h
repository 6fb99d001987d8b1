#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/render/Area.h"
#include "game/config/enums/TutorialMaskGetRectType.h"

namespace tallivar {

class SceneObject;
class Selectable;

// The element or character that a step points at. It can appear late, move and disappear, so it must be queried in each frame.
class TutorialTarget {
public:
    explicit TutorialTarget(TutorialMaskGetRectType type = TutorialMaskGetRectType::None) : type_(type) {}

    TutorialMaskGetRectType Type() const { return type_; }

    // Adds the target's rectangle on the screen, unless the target isn't there. The dish for a level follows its button.
    void AddHoles(std::vector<Area>& holes);
    // The control to press. Null if it can't be used now.
    Selectable* Control();

private:
    SceneObject* Element();

    TutorialMaskGetRectType type_;
    Ref<SceneObject> found_;
};

}  // namespace tallivar
