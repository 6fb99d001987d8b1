#pragma once

#include <memory>
#include <string>

#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

class View;
struct UIEvent;

// Base of the parameters for opening screens. Each screen uses `ParamAs` with its own class.
class IUIParam {
public:
    virtual ~IUIParam() = default;
};
using UIParam = std::shared_ptr<IUIParam>;

// Returns the parameter as a T, or null if the screen was opened without one or with one of another class.
template <class T>
std::shared_ptr<T> ParamAs(const UIParam& param) {
    return std::dynamic_pointer_cast<T>(param);
}

// Base of all screens: views, windows and overlays. A manager opens and closes them, and calls these hooks:
//
//     the first time   OnAssetComplete, OnBindAsset, OnCreationComplete, OnInitialize
//     opening          OnActiveDisplay, OnShowing, the motion, OnShowed
//     closing          OnClosing, the motion, OnDeActiveDisplay, OnClosed; OnDestroy if it isn't cached
//
// Each event is posted right after its hook. A screen that is opened again while it is closing doesn't get OnClosed.
class KeshScreen : public KeshComponent {
public:
    static constexpr EventKey<UIParam> SHOW{"SHOW"};
    static constexpr EventKey<> SHOWED{"SHOWED"};
    static constexpr EventKey<> CLOSE{"CLOSE"};
    static constexpr EventKey<> CLOSED{"CLOSED"};
    static constexpr EventKey<> RESUME{"RESUME"};

    // `IsOpen` is true from the beginning of opening to the beginning of closing, `IsShowed` only from the end of the opening motion.
    bool IsOpen() const;
    bool IsShowed() const;

    // Whether the screen is kept after closing, for the next time that it is opened.
    virtual bool IsCache() const { return isCache; }

    // If true, `OnCmd` receives every command of `WindowManager::SendCmd` while the screen is open.
    virtual bool TakesCommands() const { return false; }

    // Called by the framework's back action if this is the top screen.
    virtual void OnBack() {}

    // A text that each screen may use as it likes. The view manager publishes the one of the current view.
    std::string specialKey;
    bool isCache = true;

protected:
    virtual void OnShowing(const UIParam& param) {}
    virtual void OnShowed() {}
    virtual void OnClosing() {}
    virtual void OnClosed() {}
    // Called a frame after a window above has closed and this screen is on top.
    virtual void OnResume() {}
    virtual void OnCmd(const UIEvent& command) {}

    // Returns the manager's entry for this screen, or null as soon as the screen begins to close.
    View* Owner() const;

private:
    friend View;

    Ref<View> owner_;
};

// A screen that fills the display. Exactly one is current.
class KeshView : public KeshScreen {};

}  // namespace tallivar
