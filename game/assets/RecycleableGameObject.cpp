/*
 * Registers the component, which inherits all its behaviour from its bases.
 */
#include "game/assets/RecycleableGameObject.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

REGISTER(RecycleableGameObject);

}  // namespace tallivar
