/*
 * Searches for usable objects around the character on a timer and keeps the best one as the
 * target. UpdateAction drives this: while the search is active, DetectInteractables takes the
 * result of FindBest and moves the focus from the old target to the new one. HandleInteraction
 * stops the search, gives up the target and uses it, and the target's completion callback resumes
 * the search through SearchAgain.
 */
#include "game/world/interaction/InteractionManager.h"

#include <array>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Physics.h"
#include "game/world/pickups/BeInteractiveForTake.h"

namespace tallivar {
namespace {

// More than any squared distance within reach, so that the priority decides first.
constexpr float scorePerPriority = 1000;

}  // namespace

void InteractionManager::Describe(Fields<InteractionManager>& f) {
    f("interactionRange", &InteractionManager::interactionRange);
    f("detectInterval", &InteractionManager::detectInterval);
    f("interactableLayer", &InteractionManager::interactableLayer);
}
REGISTER(InteractionManager);

void InteractionManager::SetIsActive(bool active) {
    if (std::exchange(isActive_, active) == active) return;
    if (!active && currentTarget_) currentTarget_->OnUnfocus(GetObject());
}

void InteractionManager::UpdateAction(float deltaTime) {
    toLook_ -= deltaTime;
    sinceSearch_ += deltaTime;
    if (sinceSearch_ < detectInterval) return;
    // The excess is dropped: with an interval of 0.05 and ticks of 0.02, the search runs at 0.06
    // and the count restarts at 0.
    sinceSearch_ = 0;
    if (isActive_) DetectInteractables();
}

void InteractionManager::DetectInteractables() {
    // A pickup that has returned to its pool is no longer the target, even if it is in use again.
    if (targetIsPickup_ && !targetPickup_) currentTarget_ = nullptr;

    IInteractable* const best = FindBest();
    if (currentTarget_ == best) return;
    targetPickup_ = dynamic_cast<BeInteractiveForTake*>(best);
    // Kept apart from the loan, since an empty loan alone could mean a pickup that has gone or a
    // target that never was one.
    targetIsPickup_ = static_cast<bool>(targetPickup_);

    const Ref<IInteractable> before = std::exchange(currentTarget_, best);
    if (before) before->OnUnfocus(GetObject());
    if (currentTarget_) currentTarget_->OnFocus(GetObject());
}

// Among equal scores, the first one found wins. Experience and enhancements are taken at once and never become the target.
IInteractable* InteractionManager::FindBest() {
    std::array<Collider*, MaxInteractables> buffer;
    const int count = Physics::Overlap(PlacedShape::Sphere(GetObject().Position(), interactionRange), buffer, interactableLayer);

    Ref<IInteractable> best;
    for (const Collider* collider : std::span(buffer).first(count)) {
        IInteractable* const candidate = collider->Get<IInteractable>();
        const bool isOwn = collider->GetObject().IsWithin(GetObject());
        if (!candidate || isOwn || !candidate->Interactable()) continue;
        if (const auto* pickup = collider->Get<BeInteractiveForTake>(); pickup && pickup->IsTakenOnSight()) {
            candidate->OnFocus(GetObject());
            continue;
        }
        if (!best || Score(*candidate) > Score(*best)) best = candidate;
    }
    return best.Get();
}

float InteractionManager::Score(const IInteractable& interactable) const {
    // Priority 1 at distance 2 gives 1000 - 4 = 996 and beats priority 0 at distance 1, which
    // gives -1.
    return interactable.GetPriority() * scorePerPriority - SquaredLength(interactable.GetTransform().Position() - GetObject().Position());
}

void InteractionManager::HandleInteraction() {
    if (!currentTarget_ || toLook_ > 0) return;
    // Comes while the target is still set, so that it loses its focus. This and the clearing of
    // the target must precede Interact, which may complete at once and restart the search.
    SetIsActive(false);

    const Ref<IInteractable> target = std::exchange(currentTarget_, nullptr);
    try {
        target->Interact(GetObject(), [self = Ref(this)] {
            if (self) self->SearchAgain();
        });
    } catch (...) {
        SearchAgain();
        throw;
    }
}

void InteractionManager::SearchAgain() {
    isActive_ = true;
    // Infinity stays infinite when a tick is added, so the next UpdateAction searches whatever the
    // interval.
    sinceSearch_ = searchIsDue;
}

}  // namespace tallivar
