#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterTotalController;

// A reaction to the start of a character's death. The component is on the character's root, and reacts only while it is enabled.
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
