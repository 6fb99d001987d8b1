#pragma once

#include <memory>
#include <string_view>

#include "game/Framework/screens/BaseViewManager.h"

namespace tallivar {

// Keeps exactly one view on the screen, and posts "CHANGED" when that is another.
class ViewManager : public BaseViewManager {
public:
    explicit ViewManager(Ref<SceneObject> viewLayer) : BaseViewManager(viewLayer) {}

    // Closes the current view with its motion, then opens this one, even if they are the same. It is current at once, also while its
    // template loads.
    void ChangeView(std::shared_ptr<KeshView> view, std::shared_ptr<BaseUIMotion> motion = nullptr, UIParam param = nullptr);
    void ResumeCurrentView();

    // The current view; none if there is none, or if it is no T
    KeshScreen* CurrentView() const { return currentView_ ? currentView_->UI().get() : nullptr; }
    template <class T>
    T* CurrentViewAs() const {
        return dynamic_cast<T*>(CurrentView());
    }
    std::string_view CurrentViewSpecialKey() const;

    // That very view, or one of exactly that class
    bool IsCurrentView(const KeshScreen* view) const { return view && view == CurrentView(); }
    bool IsCurrentView(const std::type_info& type) const;
    template <class T>
    bool IsCurrentView() const {
        return IsCurrentView(typeid(T));
    }

private:
    void CloseCurrentView();
    void OnViewDropped(View* record) override;

    std::shared_ptr<View> currentView_;
};

}  // namespace tallivar
