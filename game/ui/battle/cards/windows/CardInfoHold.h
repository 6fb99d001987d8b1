#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class UIComponent;

// Turns the action "look closer" into a long press on a card, for as long as it is held.
class CardInfoHold {
public:
    // Called in each frame with the card that the player is on, or null.
    void Update(UIComponent* card);
    void Release();

private:
    Ref<UIComponent> held_;
};

}  // namespace tallivar
