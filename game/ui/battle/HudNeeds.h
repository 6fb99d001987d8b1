// What the screens of a run ask of parts that are still to come. Their stand-ins are in app/NotYetHud.cpp.
// Whoever brings the real thing deletes both and joins the callers.
#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

class SceneObject;

}  // namespace tallivar
