/*
 * Connects the inventory window to its three views. When the window is shown, it looks up the
 * hero's enhancements, fills the pages, brings the layout up to date and then fills the slots,
 * whose refresh ends up selecting the module slot.
 */
#include "game/ui/battle/inventory/UI_EnhanceInventory.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Layout.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/ui/battle/inventory/EnhanceViews.h"

namespace tallivar {

void KeshEnhanceInventoryParam::Describe(Fields<KeshEnhanceInventoryParam>& f) {
    f.Base<KeshWindowParam>();
    f("seriesEnhanceView", &KeshEnhanceInventoryParam::seriesEnhanceView);
    f("extraEnhanceView", &KeshEnhanceInventoryParam::extraEnhanceView);
    f("enhanceInfoView", &KeshEnhanceInventoryParam::enhanceInfoView);
    f.Operation("CloseSelf", &KeshEnhanceInventoryParam::CloseSelf);
}
REGISTER(KeshEnhanceInventoryParam);

// Passes the call on to the window's singleton, since this object just holds the references to the
// views.
void KeshEnhanceInventoryParam::CloseSelf() { UI_EnhanceInventory::Instance()->CloseSelf(); }

std::shared_ptr<UI_EnhanceInventory> UI_EnhanceInventory::Instance() {
    return Visitor::Logic()->Singleton<UI_EnhanceInventory>("UI_EnhanceInventory");
}
REGISTER_SCREEN(UI_EnhanceInventory);

void UI_EnhanceInventory::OnShowing(const UIParam&) {
    const EnhanceManager* owned = HeroEnhancements();
    // Without enhancements to read, the views stay as they were.
    if (!owned) return;
    // Comes before the layout update because it rebuilds the pages and dots.
    WindowParam()->extraEnhanceView->Refresh(*owned, *WindowParam()->enhanceInfoView);
    Layout::UpdateNow();  // the marker is put on the final position of a button
    WindowParam()->seriesEnhanceView->Refresh(*owned, *WindowParam()->enhanceInfoView);
}

}  // namespace tallivar
