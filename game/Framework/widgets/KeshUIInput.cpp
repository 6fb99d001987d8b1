/*
 * Asks for collider casting as a widget without a Rect wakes.
 */
#include "game/Framework/widgets/KeshUIInput.h"

#include "engine/ui/places/Rect.h"
#include "game/Framework/colliders/ColliderCaster.h"

namespace tallivar {

void KeshUIInput::OnReadyAwake() {
    // With a Rect, its graphic is used instead.
    if (!Rect::Of(&GetObject())) ColliderCaster::Need();
}

}  // namespace tallivar
