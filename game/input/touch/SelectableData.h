#pragma once

#include "engine/core/Ref.h"
#include "engine/input/Controls.h"

namespace tallivar {

class Group;
class Selectable;

// A button on the screen, and the gamepad button that it presses.
struct SelectableData {
    static void Describe(Fields<SelectableData>& f);

    PadControl target = PadControl::None;
    Ref<Selectable> selectable;
    Ref<Group> canvasGroup;
};

}  // namespace tallivar
