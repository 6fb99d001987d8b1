/*
 * Holds the focus state and default highlighting that usable objects share.
 */
#include "game/world/interaction/Interactable.h"

#include "engine/core/fields/Fields.h"
#include "engine/physics/Collider.h"
#include "game/presentation/figures/SkeletonCompositeOutline.h"

namespace tallivar {

void InteractableBase::Describe(Fields<InteractableBase>& f) {
    f("interactable", &InteractableBase::interactable_);
    f("context", &InteractableBase::context);
    f("priority", &InteractableBase::priority);
}

void InteractableBase::OnStarted() {
    if (Collider* collider = Get<Collider>()) collider->SetVolume(true);
}

void InteractableBase::Highlight(bool on) {
    if (auto* outline = Get<SkeletonCompositeOutline>()) outline->SetEnabled(on);
}

// OnFocus and OnUnfocus both end here. The flag is set before the virtual Highlight runs, so an
// override that asks IsFocused gets the new state.
void InteractableBase::SetFocused(bool focused) {
    isFocused_ = focused;
    Highlight(focused);
}

}  // namespace tallivar
