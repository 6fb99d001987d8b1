#include "game/battle/actions/buttons/InteractiveAction.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/battle/character/senses/RayController.h"
#include "game/world/interaction/InteractionManager.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"

namespace tallivar {

namespace {

bool HasFocusedTarget(const CharacterTotalController* total) {
    return total && total->interactionManager && total->interactionManager->HasCanInteractObject();
}

// Returns the character's sense for interactive objects, if it currently detects one.
RayHandle3DToInteractive* SenseWithObject(const CharacterTotalController* total) {
    auto* sense = total && total->rayController ? total->rayController->GetRayHandle<RayHandle3DToInteractive>() : nullptr;
    return sense && sense->CurrentBeInteractive() ? sense : nullptr;
}

}  // namespace

bool InteractiveAction::CanInteract() const { return HasFocusedTarget(Total()) || SenseWithObject(Total()); }

bool InteractiveAction::DownAction(float) {
    if (HasFocusedTarget(Total())) {
        Total()->interactionManager->HandleInteraction();
        return true;
    }
    RayHandle3DToInteractive* sense = SenseWithObject(Total());
    if (sense) sense->CurrentBeInteractive()->InteractiveAction(*sense);
    return sense != nullptr;
}
REGISTER(InteractiveAction);

}  // namespace tallivar
