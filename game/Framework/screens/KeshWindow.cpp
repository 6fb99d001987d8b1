/*
 * Closes a window by two routes: through the window manager, or directly on its entry.
 */
#include "game/Framework/screens/KeshWindow.h"

#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"

namespace tallivar {

void KeshWindow::OnClickModalHandle() {
    if (CloseIfTouchOutside()) Visitor::Window()->Close(this);
}

void KeshWindow::CloseSelf() { Visitor::Window()->Close(this); }

void KeshWindow::OnBack() { Visitor::Window()->Close(this); }

void KeshWindow::Close(bool useEffect) {
    // The entry is null before the first showing and again once closing has begun, so a repeated
    // call does nothing.
    if (View* record = Owner()) record->Close(useEffect);
}

void KeshWindowParam::Describe(Fields<KeshWindowParam>& f) {
    f("isModal", &KeshWindowParam::isModal);
    f("modalAlpha", &KeshWindowParam::modalAlpha);
    f("modalControlExit", &KeshWindowParam::modalControlExit);
}
REGISTER(KeshWindowParam);

}  // namespace tallivar
