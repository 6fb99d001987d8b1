#pragma once

#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterTotalController;

// The base class of a character's parts, on the character's object or below. The root initialises and updates them: see the table in
// CharacterParts.cpp. A subclass that overrides `Init()` needs `using ManagerBase::Init;` if other code calls `Init(root)` on it.
class ManagerBase : public Component {
public:
    // The root component of the character to which this part belongs. Null before `Init`.
    Ref<CharacterTotalController> total;
    CharacterTotalController& Total() const { return *total; }

    // Sets `total` and then calls `Init()`. Can be called more than once.
    void Init(CharacterTotalController& root);
    virtual void Init() {}

    // Updates this part of the character. The time is in the character's own time, so it is shorter in slow motion.
    virtual void UpdateAction(float /*deltaTime*/) {}
    // Called late in each frame, but only for the player's character.
    virtual void HandleLateUpdate() {}
};

}  // namespace tallivar
