#include "game/world/interaction/InteractionManager.h"

#include <array>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Physics.h"

namespace tallivar {
namespace {

// More than any squared distance within reach.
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
    sinceSearch_ += deltaTime;
    if (sinceSearch_ < detectInterval) return;
    sinceSearch_ = 0;
    if (isActive_) DetectInteractables();
}

void InteractionManager::DetectInteractables() {
    IInteractable* const best = FindBest();
    if (currentTarget_ == best) return;

    const Ref<IInteractable> before = std::exchange(currentTarget_, best);
    if (before) before->OnUnfocus(GetObject());
    if (currentTarget_) currentTarget_->OnFocus(GetObject());
}

// Of equals the one that was found first.
IInteractable* InteractionManager::FindBest() const {
    std::array<Collider*, MaxInteractables> buffer;
    const int count = Physics::Overlap(PlacedShape::Sphere(GetObject().Position(), interactionRange), buffer, interactableLayer);

    IInteractable* best = nullptr;
    for (const Collider* collider : std::span(buffer).first(count)) {
        IInteractable* const candidate = collider->Get<IInteractable>();
        const bool isHisOwn = collider->GetObject().IsWithin(GetObject());
        if (!candidate || isHisOwn || !candidate->Interactable()) continue;
        if (!best || Score(*candidate) > Score(*best)) best = candidate;
    }
    return best;
}

float InteractionManager::Score(const IInteractable& interactable) const {
    return interactable.GetPriority() * scorePerPriority - SquaredLength(interactable.GetTransform().Position() - GetObject().Position());
}

void InteractionManager::HandleInteraction() {
    if (!currentTarget_) return;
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
    sinceSearch_ = searchIsDue;
}

}  // namespace tallivar
