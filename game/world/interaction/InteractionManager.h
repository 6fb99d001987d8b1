#pragma once

#include <limits>

#include "engine/assets/Layers.h"
#include "engine/core/scene/Component.h"
#include "game/assets/Loan.h"
#include "game/battle/character/ManagerBase.h"
#include "game/world/interaction/Interactable.h"

namespace tallivar {

class BeInteractiveForTake;

// Searches the surroundings of a character several times a second for objects to use, and focuses the best one in reach.
class InteractionManager final : public ManagerBase {
public:
    static constexpr int MaxInteractables = 256;

    static void Describe(Fields<InteractionManager>& f);

    float interactionRange = 2.5f;
    float detectInterval = 0.05f;  // seconds; if 0, it searches in every tick
    LayerMask interactableLayer;

    // Whether the search for objects is active. At first it isn't. When it is deactivated, it unfocuses the current target but remembers it
    bool IsActive() const { return isActive_; }
    void SetIsActive(bool active);
    // Searches for objects to use. Called by the character's tick.
    void UpdateAction(float deltaTime) override;

    const Ref<IInteractable>& CurrentTarget() const { return currentTarget_; }
    // Whether there is a target for the interact button. Pickups don't need the button.
    bool HasCanInteractObject() const { return currentTarget_ && !targetIsPickup_; }
    // Uses the target. The search pauses until the target reports that it is done, and continues with the next tick.
    void HandleInteraction();
    // Ignores uses for so many seconds, in which the player can see the target.
    void LookFirst(float seconds) { toLook_ = seconds; }

    float Score(const IInteractable& interactable) const;

private:
    static constexpr float searchIsDue = std::numeric_limits<float>::infinity();

    IInteractable* FindBest();
    void DetectInteractables();
    void SearchAgain();

    Ref<IInteractable> currentTarget_;
    Loan<BeInteractiveForTake> targetPickup_;
    bool targetIsPickup_ = false;
    bool isActive_ = false;
    float sinceSearch_ = searchIsDue;
    float toLook_ = 0;  // seconds
};

}  // namespace tallivar
