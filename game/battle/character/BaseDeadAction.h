#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterTotalController;

// A component beside a character's root that reacts, while it is enabled, to the start of that character's death.
class BaseDeadAction : public Component {
public:
    virtual void DeadAction(CharacterTotalController& dying) = 0;
    CharacterTotalController* Total() const { return total_.Get(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<CharacterTotalController> total_;
};

}  // namespace tallivar
