/*
 * Registers overlays for transitions and one that waits for a click. The latter keeps the argument
 * from `OnShowing` until `GoOn` uses it up, runs its action and closes the overlay.
 */
#include "game/ui/components/overlays/ActionMasks.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/ui/components/Needs.h"

namespace tallivar {

// ---- Transitions

REGISTER_SCREEN(UI_Top_TeleportOutMask);
REGISTER_SCREEN(UI_Top_TeleportInMask);
REGISTER_SCREEN(UI_Top_SnowflakeCloseMask);
REGISTER(KeshTeleportOutUIParam);
REGISTER(KeshTeleportInUIParam);
REGISTER(KeshSnowflakeCloseMaskUIParam);

void UI_Top_SnowflakeCloseMask::OnClosed() {
    // The base class finishes its own closing before the run goes back to the hub.
    TransitionMask::OnClosed();
    ReturnRunToHub();
}

// ---- Waiting for a click

REGISTER_SCREEN(UI_Top_ButtonMask);
REGISTER(KeshButtonMaskUIParam);

void KeshButtonMaskParam::Describe(Fields<KeshButtonMaskParam>& f) {
    f.Base<KeshViewParam>();
    f("button_Click", &KeshButtonMaskParam::button_Click);
}
REGISTER(KeshButtonMaskParam);

void UI_Top_ButtonMask::OnInitialize() {
    Overlay::OnInitialize();
    ViewParam()->button_Click->clicked.Add(this, &UI_Top_ButtonMask::GoOn);
}

void UI_Top_ButtonMask::OnShowing(const UIParam& param) {
    // A parameter of another type leaves the argument as it was.
    if (const auto argument = ParamAs<KeshButtonMaskUIParam>(param)) argument_ = argument;
    GiveFocusTo(*ViewParam()->button_Click);
}

// The action is cleared first, so that a second click while the overlay closes does nothing.
void UI_Top_ButtonMask::GoOn() {
    const auto argument = std::exchange(argument_, nullptr);
    if (!argument) return;
    // The action is optional and runs while the overlay is still open. The local `argument` is
    // used here, since the member is already empty.
    if (argument->buttonAction) argument->buttonAction();
    CloseSelf();
}

}  // namespace tallivar
