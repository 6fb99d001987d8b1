#pragma once

#include <limits>

#include "engine/assets/Layers.h"
#include "engine/core/scene/Component.h"
#include "game/assets/Loan.h"
#include "game/battle/character/ManagerBase.h"
#include "game/world/interaction/Interactable.h"

namespace tallivar {

class BeInteractiveForTake;

// Searches around a character a few times a second for what can be used, and keeps the best thing in reach in focus.
class InteractionManager final : public ManagerBase {
public:
    static constexpr int MaxInteractables = 256;

    static void Describe(Fields<InteractionManager>& f);

    float interactionRange = 2.5f;
    float detectInterval = 0.05f;  // seconds; at 0 it searches in every tick
    LayerMask interactableLayer;

    // It searches only while it is active, which at first it isn't. Switched off, it unfocuses its target but remembers it
    bool IsActive() const { return isActive_; }
    void SetIsActive(bool active);
    // The character's tick.
    void UpdateAction(float deltaTime) override;

    const Ref<IInteractable>& CurrentTarget() const { return currentTarget_; }
    // Whether the interact button has something to use. Pickups need no button.
    bool HasCanInteractObject() const { return currentTarget_ && !targetIsPickup_; }
    // Uses the target. The search rests until that says it is done, and then goes on with the next tick.
    void HandleInteraction();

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
};

}  // namespace tallivar
