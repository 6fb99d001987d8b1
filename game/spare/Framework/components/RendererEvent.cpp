/*
 * Registers the component and describes its two events as fields; raising them is left to the
 * class itself.
 */
#include "game/spare/Framework/components/RendererEvent.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void RendererEvent::Describe(Fields<RendererEvent>& f) {
    f("On_BecameVisible", &RendererEvent::On_BecameVisible);
    f("On_BecameInvisible", &RendererEvent::On_BecameInvisible);
}
REGISTER(RendererEvent);

}  // namespace tallivar
