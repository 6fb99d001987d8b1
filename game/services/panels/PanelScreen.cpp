/*
 * Runs the life cycle of a dialog, from hidden to shown and back, within single calls. Each stage
 * calls the virtual hook first and raises the event second, so listeners see what the hook has set
 * up. `PanelWindow` adds the close button and the delayed scrolling on top of this.
 */
#include "game/services/panels/PanelScreen.h"

#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Routine.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"

namespace tallivar {

void PanelScreen::Describe(Fields<PanelScreen>& f) {
    f("target", &PanelScreen::target);
    f("donotCache", &PanelScreen::donotCache);
    f.Operation("CloseScreen", &PanelScreen::CloseScreen);
}
REGISTER(PanelScreen);

void PanelScreen::ShowScreen(const PanelArguments& arguments) {
    // The flag is set before the hook runs, so `OnShowIng` can close the dialog again, and a
    // nested `ShowScreen` does nothing.
    if (std::exchange(isOpened_, true)) return;
    Target().SetActive(true);
    OnShowIng(arguments);
    if (!isOpened_) return;  // it was closed by the hook
    On_ShowingHandle.Raise(*this);
    isShowed_ = true;
    OnShowed();
    On_ShowedHandle.Raise(*this);
}

void PanelScreen::CloseScreen() {
    if (!isOpened_) return;
    OnClosing();
    On_ClosingHandle.Raise(*this);
    // Until here the dialog still counts as open for the closing hook and its listeners. It must
    // count as closed before `On_ClosedHandle`, whose listener in `PanelControl` checks `IsClosed`
    // before it destroys the window.
    isOpened_ = isShowed_ = false;
    Target().SetActive(false);
    OnClosed();
    On_ClosedHandle.Raise(*this);
}

void PanelScreen::BackScreen() {
    if (isOpened_) OnBackScreenHandle();
}

void PanelWindow::Describe(Fields<PanelWindow>& f) {
    f.Base<PanelScreen>();
    f("child", &PanelWindow::child);
    f("closeBtn", &PanelWindow::closeBtn);
    f("modal", &PanelWindow::modal);
    f("modalAlpha", &PanelWindow::modalAlpha);
    f("scrollRect", &PanelWindow::scrollRect);
}
REGISTER(PanelWindow);

void PanelWindow::OnReadyAwake() {
    if (closeBtn) closeBtn->clicked.Add(this, &PanelScreen::CloseScreen);
}

void PanelWindow::ScrollToTop() {
    if (scrollRect && GetObject().IsActive()) Start(ScrollToTopLater());
}

Routine PanelWindow::ScrollToTopLater() {
    co_await EndOfFrame();
    scrollRect->SetPosition(Vertical, 1);
}

}  // namespace tallivar
