#pragma once

#include "game/input/receivers/ReceiveComponents.h"

namespace tallivar {

// Gives the button on the same object a talk action while there is somebody to talk to or something to use. For characters whose receiver
// has no other button for this.
class ReceiveActionExchangeTalkExtra : public ReceiveActionExchangeExtra {
public:
    void OnFrame() override;

private:
    bool HasOtherInteractButton() const;
};

}  // namespace tallivar
