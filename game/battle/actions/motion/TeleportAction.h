#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Plays the character's timelines for leaving a room and arriving in the next one.
class TeleportAction final : public ActionBase {
public:
    // Posts "ON_TELEPORT_OUT_END" when the timeline has ended.
    void TeleportStart();
    void TeleportEnd();
};

}  // namespace tallivar
