// The second half of reading a template: the objects are made and their fields filled.
#pragma once

#include <vector>

#include "engine/assets/templates/ObjectPlan.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// One tree for each plan; they may refer to each other. Faults go to Assets::Complain, and what is faulty is left out.
std::vector<DetachedTree> BuildTrees(const std::vector<ObjectPlan>& plans);

}  // namespace tallivar
