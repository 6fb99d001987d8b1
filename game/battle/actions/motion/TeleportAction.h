#pragma once

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Plays the character's timelines for leaving a room and arriving in the next.
class TeleportAction final : public ActionBase {
public:
    // Its end posts "ON_TELEPORT_OUT_END".
    void TeleportStart();
    void TeleportEnd();
};

}  // namespace tallivar
