#pragma once

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// The number of an object's ancestors.
inline int DepthInTree(const SceneObject& object) { return object.Parent() ? 1 + DepthInTree(*object.Parent()) : 0; }

}  // namespace tallivar
