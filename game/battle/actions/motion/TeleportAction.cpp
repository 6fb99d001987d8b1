#include "game/battle/actions/motion/TeleportAction.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/run/RunNeeds.h"

namespace tallivar {

void TeleportAction::TeleportStart() { PlayCharacterTimeline(*Total(), 0); }

void TeleportAction::TeleportEnd() { PlayCharacterTimeline(*Total(), 1); }

REGISTER(TeleportAction);

}  // namespace tallivar
