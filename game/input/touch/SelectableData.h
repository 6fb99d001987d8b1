#pragma once

#include "engine/core/Ref.h"
#include "engine/input/Controls.h"

namespace tallivar {

class Group;
class Selectable;

// A button on the touch screen, and the gamepad button that it stands for.
struct SelectableData {
    static void Describe(Fields<SelectableData>& f);

    PadControl target = PadControl::None;
    Ref<Selectable> selectable;
    Ref<Group> canvasGroup;
};

}  // namespace tallivar
