// Base classes for a part of a window that handles keys and gamepad itself, without the focus. The window passes the input to it.
#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshWindow.h"

namespace tallivar {

// A part of a window that handles confirm, cancel and directions itself.
class SelectForm : public Component {
public:
    virtual void OnActionA() = 0;
    virtual void OnActionB() = 0;
    virtual void OnMove(Vec2 move) = 0;
};

// A window that contains a SelectForm.
class UI_InputForm : public KeshWindow {};

}  // namespace tallivar
