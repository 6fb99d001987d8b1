#include "game/battle/actions/buttons/InteractiveAction.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/world/interaction/InteractionManager.h"

namespace tallivar {

bool InteractiveAction::CanInteract() const {
    return Total() && Total()->interactionManager && Total()->interactionManager->HasCanInteractObject();
}

bool InteractiveAction::DownAction(float) {
    if (!InteractiveAction::CanInteract()) return false;
    Total()->interactionManager->HandleInteraction();
    return true;
}
REGISTER(InteractiveAction);

}  // namespace tallivar
