#pragma once

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Beside a director: the way by which a skip reaches every clip that is running, and all other listeners.
class PlayableDirectorSkip : public Component {
public:
    Event<> OnSkip;

    // Only tells the listeners. Stopping or resuming the director is up to the caller.
    void Skip() { OnSkip.Raise(); }

    static void Describe(Fields<PlayableDirectorSkip>& f);
};

}  // namespace tallivar
