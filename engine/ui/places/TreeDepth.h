#pragma once

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// How many objects stand above it.
inline int DepthInTree(const SceneObject& object) { return object.Parent() ? 1 + DepthInTree(*object.Parent()) : 0; }

}  // namespace tallivar
