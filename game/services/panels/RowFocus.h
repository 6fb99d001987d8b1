#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class SceneObject;

// Moves the focus in a form whose rows can be narrow or as wide as the panel. The usual search by angle fails there. Up and down go to the
// nearest control in the next row. Returns false if there is no control in this direction.
bool MoveFocusByRows(const SceneObject& form, Vec2 direction);

}  // namespace tallivar
