/*
 * Replaces the current view: the old entry is closed with its motion, then the new one becomes
 * current and is shown.
 */
#include "game/Framework/screens/ViewManager.h"

#include "game/Framework/events/EventName.h"

namespace tallivar {

void ViewManager::ChangeView(std::shared_ptr<KeshView> view, std::shared_ptr<BaseUIMotion> motion, UIParam param) {
    if (!view || view->IsDistroyed()) return;
    // Without this, reopening an uncached view would destroy it in EndClose before it could be
    // shown again.
    if (IsCurrentView(view.get())) currentView_->ExpectShow();
    CloseCurrentView();

    const std::shared_ptr<View> record = GetOrCreateView(view);
    record->SetMotion(std::move(motion));
    record->SetCommandsOn(true);
    // Set before the view appears, so that its hooks already find it current.
    currentView_ = record;
    AppearView(*record, std::move(param));
    DispatchEvent(CHANGED);
}

// A hook of the closing view may open another one, which must be closed as well.
void ViewManager::CloseCurrentView() {
    // If closing A makes B current, B differs from the closed entry and is closed too. The loop
    // stops when the current entry is the one just closed, or null.
    for (std::shared_ptr<View> closed; currentView_ && currentView_ != closed;) {
        closed = currentView_;
        // Closing can destroy an uncached screen and empty its entry, so it is held for onCloseUI.
        const std::shared_ptr<KeshScreen> screen = closed->UI();
        closed->Close(true);
        onCloseUI.Raise(*screen);
        closed->SetCommandsOn(false);
    }
}

void ViewManager::ResumeCurrentView() {
    if (currentView_) currentView_->Resume();
}

std::string_view ViewManager::CurrentViewSpecialKey() const { return CurrentView() ? std::string_view(CurrentView()->specialKey) : ""; }

bool ViewManager::IsCurrentView(const std::type_info& type) const {
    const KeshScreen* view = CurrentView();
    return view && typeid(*view) == type;
}

void ViewManager::OnViewDropped(View* record) {
    if (currentView_.get() == record) currentView_ = nullptr;
}

}  // namespace tallivar
