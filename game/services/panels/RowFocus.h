#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class SceneObject;

// Moves the focus within a form. Its rows are as wide as the panel or narrow, which is too much for the usual search by angle: here up and
// down lead to the next row, and there to whatever lies nearest. False if there is nothing that way.
bool MoveFocusByRows(const SceneObject& form, Vec2 direction);

}  // namespace tallivar
