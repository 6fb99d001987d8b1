#pragma once

#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterTotalController;

// One part of a character, on its object or below. The root initialises and ticks it: see the table in CharacterParts.cpp.
// A subclass that overrides `Init()` adds `using ManagerBase::Init;` if others call the binding form on it.
class ManagerBase : public Component {
public:
    // The owning root; none before `Init`.
    Ref<CharacterTotalController> total;
    CharacterTotalController& Total() const { return *total; }

    // Binds the part to its root, then sets it up. It may run more than once.
    void Init(CharacterTotalController& root);
    virtual void Init() {}

    // The delta is scaled by the character's own time.
    virtual void UpdateAction(float /*deltaTime*/) {}
    // Only the player's character gets a late tick.
    virtual void HandleLateUpdate() {}
};

}  // namespace tallivar
