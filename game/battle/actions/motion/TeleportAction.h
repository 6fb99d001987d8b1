#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Plays the character's timelines for leaving a room and arriving in the next one.
class TeleportAction final : public ActionBase {
public:
    // Plays the timeline for leaving the room, and posts the event "ON_TELEPORT_OUT_END" when it has ended.
    void TeleportStart();
    void TeleportEnd();
};

}  // namespace tallivar
