#pragma once

#include "game/input/receivers/ReceiveComponents.h"

namespace tallivar {

// Lends the button beside it to a talk action, for as long as there is somebody to talk to or something to use. It is for characters whose
// receiver has no other button for that.
class ReceiveActionExchangeTalkExtra : public ReceiveActionExchangeExtra {
public:
    void OnFrame() override;

private:
    bool HasOtherInteractButton() const;
};

}  // namespace tallivar
