#include "game/ui/components/overlays/PlainOverlays.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/world/doors/DoorNeeds.h"

namespace tallivar {

void ShowLoadingOverlay(bool shown) {
    TopUIManager& overlays = *TopUILayer::instance()->manager;
    shown ? overlays.OpenTop(UI_Top_Loading::Instance()) : overlays.Close(UI_Top_Loading::Instance());
}

}  // namespace tallivar
