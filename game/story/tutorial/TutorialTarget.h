#pragma once

#include <optional>

#include "engine/core/Ref.h"
#include "engine/render/Area.h"
#include "game/config/enums/TutorialMaskGetRectType.h"

namespace tallivar {

class SceneObject;
class Selectable;

// What a step points at. It may come late, move and go, so it is asked anew in each frame.
class TutorialTarget {
public:
    explicit TutorialTarget(TutorialMaskGetRectType type = TutorialMaskGetRectType::None) : type_(type) {}

    TutorialMaskGetRectType Type() const { return type_; }

    // On the screen. None while the target isn't there.
    std::optional<Area> Hole();
    // The control to press, if it can be used now.
    Selectable* Control();

private:
    SceneObject* Element();

    TutorialMaskGetRectType type_;
    Ref<SceneObject> found_;
};

}  // namespace tallivar
