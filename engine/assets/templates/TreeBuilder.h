// The second step of reading a template: creates the objects and fills their fields.
#pragma once

#include <span>
#include <vector>

#include "engine/assets/templates/ObjectPlan.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Creates one tree of scene objects for each plan. The trees may refer to each other. Errors are passed to Assets::Complain, and faulty
// parts are left out.
std::vector<DetachedTree> BuildTrees(std::span<const ObjectPlan> plans);
DetachedTree BuildTree(const ObjectPlan& plan);

}  // namespace tallivar
