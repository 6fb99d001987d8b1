// Stand-ins for what ui/battle/HudNeeds.h declares.
#include <functional>
#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/ui/battle/HudNeeds.h"

namespace tallivar {

// Ignores its argument and opens nothing. The null that `NotYet` returns is dropped.
void OpenEnhanceDetailWindow(int) { NotYet("an enhancement's details"); }

// Unlike the function above, leaves no trace in the log.
void ShowTopBar(SceneObject&, StuffList) {}

}  // namespace tallivar
