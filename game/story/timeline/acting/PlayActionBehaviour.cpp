/*
 * Finds the acting character by climbing from the clip's action manager, inactive parents
 * included, and falls back to the bound object.
 */
#include "game/story/timeline/acting/PlayActionBehaviour.h"

#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

CharacterTotalController* PlayActionBehaviour::Total() const {
    return actionManager_ ? actionManager_->GetObject().InParents<CharacterTotalController>(Inactive::Too) : nullptr;
}

SceneObject* PlayActionBehaviour::Body() const { return Total() ? &Total()->GetObject() : BoundObject(); }

}  // namespace tallivar
