// Bases for a page that plays keys and pad entirely by itself, without the focus. Its owner hands it the presses.
#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshWindow.h"

namespace tallivar {

// Takes confirm, cancel and directions.
class SelectForm : public Component {
public:
    virtual void OnActionA() = 0;
    virtual void OnActionB() = 0;
    virtual void OnMove(Vec2 move) = 0;
};

// The window around such a page.
class UI_InputForm : public KeshWindow {};

}  // namespace tallivar
