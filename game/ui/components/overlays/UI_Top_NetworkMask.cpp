#include "game/ui/components/overlays/UI_Top_NetworkMask.h"

#include "engine/core/fields/Fields.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/ui/components/pages/UIController.h"

namespace tallivar {

REGISTER_SCREEN(UI_Top_NetworkMask);

void KeshNetworkMaskParam::Describe(Fields<KeshNetworkMaskParam>& f) {
    f.Base<KeshViewParam>();
    f("ctrlState", &KeshNetworkMaskParam::ctrlState);
}
REGISTER(KeshNetworkMaskParam);

void UI_Top_NetworkMask::OnShowing(const UIParam& param) {
    switching_.Stop();
    if (!ViewParam() || !ViewParam()->ctrlState) return;
    UIController& state = *ViewParam()->ctrlState;
    state.SetSelectedIndex(0);
    switching_ = ViewParam()->Start(SwitchToTimeoutState(state));
}

Routine UI_Top_NetworkMask::SwitchToTimeoutState(UIController& state) {
    co_await RealSeconds(showWaitMaskTime);
    state.SetSelectedIndex(1);
}

}  // namespace tallivar
