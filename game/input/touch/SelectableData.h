#pragma once

#include "engine/core/Ref.h"
#include "engine/input/Controls.h"

namespace tallivar {

class Group;
class Selectable;

// A button of a view, and the button of the pad that it stands for.
struct SelectableData {
    static void Describe(Fields<SelectableData>& f);

    PadControl target = PadControl::None;
    Ref<Selectable> selectable;
    Ref<Group> canvasGroup;
};

}  // namespace tallivar
