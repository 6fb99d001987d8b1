#pragma once

#include <memory>
#include <string>

#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

class View;
struct UIEvent;

// What a screen is opened with. Each screen looks for its own kind, with `ParamAs`.
class IUIParam {
public:
    virtual ~IUIParam() = default;
};
using UIParam = std::shared_ptr<IUIParam>;

// None if the screen was opened with nothing, or with something else.
template <class T>
std::shared_ptr<T> ParamAs(const UIParam& param) {
    return std::dynamic_pointer_cast<T>(param);
}

// Any page of the interface: a view, a window or an overlay. A manager opens and closes it, and it hears of that in this order:
//
//     the first time   OnAssetComplete, OnBindAsset, OnCreationComplete, OnInitialize
//     opening          OnActiveDisplay, OnShowing, the motion, OnShowed
//     closing          OnClosing, the motion, OnDeActiveDisplay, OnClosed; OnDestroy if it isn't cached
//
// Each event is posted right after its hook. A screen opened again while it closes gets no OnClosed.
class KeshScreen : public KeshComponent {
public:
    static constexpr EventKey<UIParam> SHOW{"SHOW"};
    static constexpr EventKey<> SHOWED{"SHOWED"};
    static constexpr EventKey<> CLOSE{"CLOSE"};
    static constexpr EventKey<> CLOSED{"CLOSED"};
    static constexpr EventKey<> RESUME{"RESUME"};

    // From the start of its opening until the start of its closing; and the part of that which follows the opening motion.
    bool IsOpen() const;
    bool IsShowed() const;

    // Stays, hidden, for the next time it is opened.
    virtual bool IsCache() const { return isCache; }

    // While it is open, `OnCmd` hears every command of `WindowManager::SendCmd`.
    virtual bool TakesCommands() const { return false; }

    // What the framework's back action calls on the screen on top.
    virtual void OnBack() {}

    // Free for the screen's own use; the view manager publishes that of the current view.
    std::string specialKey;
    bool isCache = true;

protected:
    virtual void OnShowing(const UIParam& param) {}
    virtual void OnShowed() {}
    virtual void OnClosing() {}
    virtual void OnClosed() {}
    // One frame after a window has closed and left this screen on top.
    virtual void OnResume() {}
    virtual void OnCmd(const UIEvent& command) {}

    // The record that drives this screen; none from the start of its closing.
    View* Owner() const;

private:
    friend View;

    Ref<View> owner_;
};

// A page that fills the screen. Exactly one is current.
class KeshView : public KeshScreen {};

}  // namespace tallivar
