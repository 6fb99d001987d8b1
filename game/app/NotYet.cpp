// Stand-ins for what other folders will bring, a block for each. Whoever builds the real thing deletes the block.

#include "game/app/NotYet.h"

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/render/Sprite.h"
#include "game/input/Needs.h"
#include "game/state/Needs.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/components/Needs.h"
#include "game/ui/focus/Needs.h"
#include "game/ui/hub/menu/MenuNeeds.h"
#include "game/ui/hub/options/pages/LeaveFlows.h"
#include "game/world/scenes/TallivarLoaderEngine.h"

namespace tallivar {

std::nullptr_t NotYet(std::string_view what) {
    Log::InfoOnce("{0}: not there yet", what);
    return nullptr;
}

}  // namespace tallivar
