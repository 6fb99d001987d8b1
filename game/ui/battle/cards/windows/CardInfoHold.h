#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class UIComponent;

// Shows a card's extra information, as a long press does, while the action CardInfoHold is held.
class CardInfoHold {
public:
    // Must be called in every frame with the card that is focused or hovered, or null.
    void Update(UIComponent* card);
    void Release();

private:
    Ref<UIComponent> held_;
};

}  // namespace tallivar
