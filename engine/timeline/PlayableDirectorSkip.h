#pragma once

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Added beside a director. Notifies the running clips and all other listeners when the timeline is skipped.
class PlayableDirectorSkip : public Component {
public:
    Event<> OnSkip;

    // Notifies all listeners that the timeline is skipped. It doesn't change the director: the caller must stop or resume it.
    void Skip() { OnSkip.Raise(); }

    static void Describe(Fields<PlayableDirectorSkip>& f);
};

}  // namespace tallivar
