#pragma once

#include <memory>
#include <string_view>

#include "game/Framework/screens/BaseViewManager.h"

namespace tallivar {

// Shows exactly one view at a time, and posts "CHANGED" when it is replaced.
class ViewManager : public BaseViewManager {
public:
    explicit ViewManager(Ref<SceneObject> viewLayer) : BaseViewManager(viewLayer) {}

    // Closes the current view and opens another, or the same one again. `motion` animates the new view, now and when it closes. The new
    // view is current at once, even while its template is loading.
    void ChangeView(std::shared_ptr<KeshView> view, std::shared_ptr<BaseUIMotion> motion = nullptr, UIParam param = nullptr);
    void ResumeCurrentView();

    // The current view. Null if there is none, or if it isn't a T
    KeshScreen* CurrentView() const { return currentView_ ? currentView_->UI().get() : nullptr; }
    template <class T>
    T* CurrentViewAs() const {
        return dynamic_cast<T*>(CurrentView());
    }
    std::string_view CurrentViewSpecialKey() const;

    // Return whether a view is the current one. It is given as an object or by its exact class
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
