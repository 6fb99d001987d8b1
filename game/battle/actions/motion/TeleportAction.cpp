/*
 * Starts one of two character timelines through PlayCharacterTimeline; the action itself keeps no
 * state and sets no position.
 */
#include "game/battle/actions/motion/TeleportAction.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/timeline/GameTimelines.h"

namespace tallivar {

void TeleportAction::TeleportStart() { PlayCharacterTimeline(*Total(), CharacterTimeline::TeleportOut); }

void TeleportAction::TeleportEnd() { PlayCharacterTimeline(*Total(), CharacterTimeline::TeleportIn); }

REGISTER(TeleportAction);

}  // namespace tallivar
