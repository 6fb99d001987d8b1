// Base classes for a page that handles keys and gamepad itself, without the focus. Its owner passes the input to it.
#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshWindow.h"

namespace tallivar {

// Handles confirm, cancel and directions.
class SelectForm : public Component {
public:
    virtual void OnActionA() = 0;
    virtual void OnActionB() = 0;
    virtual void OnMove(Vec2 move) = 0;
};

// A window that contains such a page.
class UI_InputForm : public KeshWindow {};

}  // namespace tallivar
