/*
 * Registers the component, whose behaviour is all inherited from its bases.
 */
#include "game/Framework/pools/RecycleableGameObject.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

REGISTER(RecycleableGameObject);

}  // namespace tallivar
