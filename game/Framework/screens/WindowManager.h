#pragma once

#include <any>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/time/Routine.h"
#include "game/Framework/screens/BaseViewManager.h"
#include "game/Framework/screens/KeshWindow.h"

namespace tallivar {

class DarkModal;
enum class UICMD;

// The stack of windows, with a dark backdrop below the topmost modal one. A window is in the stack from `Open` until it begins to close,
// even while its template is loading. "CHANGED" is posted when a window has begun to show or to close.
class WindowManager : public BaseViewManager {
public:
    WindowManager(Ref<SceneObject> windowLayer, std::shared_ptr<DarkModal> darkModal);

    // Opens a window on top of the stack. Does nothing if it is already in the stack, even with another motion or parameter.
    void Open(std::shared_ptr<KeshWindow> window, std::shared_ptr<BaseUIMotion> motion = nullptr, UIParam param = nullptr);
    // Moves an open window on top of the stack. `OnResume` is called for it a frame later. Does nothing if it isn't in the stack.
    void Raise(const KeshScreen* window);
    // Closes a window, with its motion if `useEffect` is set. Does nothing if it isn't in the stack. A frame later, `OnResume` is called
    // for the window that is then on top.
    void Close(const KeshScreen* window, bool useEffect = true);
    void Close(const std::shared_ptr<KeshWindow>& window, bool useEffect = true) { Close(window.get(), useEffect); }
    void CloseAll(bool useEffect = true);

    // Information on the stack and the window on top of it
    KeshWindow* TopWindow() const;
    std::string_view TopWindowName() const;
    bool HasOpened() const { return !stack_.empty(); }
    // The window that receives keys: the top one, except for windows that only show a notice or are about to close.
    KeshWindow* WindowInCharge() const;
    // Returns whether the window that receives keys takes control away from the hero.
    bool HasInputBlocker() const;

    // Return whether a window is on top, or anywhere in the stack. It is given as an object or by its exact class
    bool IsTopWindow(const KeshScreen* window) const { return window && window == TopWindow(); }
    bool IsTopWindow(const std::type_info& type) const;
    bool IsOpened(const KeshScreen* window) const;
    bool IsOpened(const std::type_info& type) const;
    template <class T>
    bool IsTopWindow() const {
        return IsTopWindow(typeid(T));
    }
    template <class T>
    bool IsOpened() const {
        return IsOpened(typeid(T));
    }

    // Calls `OnCmd` of every open screen that accepts commands.
    void SendCmd(UICMD cmd, std::vector<std::any> param = {});

private:
    void OnViewShow(View* record) override;
    void OnViewClose(View* record) override;
    void OnViewDropped(View* record) override { OnViewClose(record); }
    void OnClickModal();
    void Push(std::shared_ptr<View> record);
    void Restack();
    void ResumeTop();
    Routine ResumeNextFrame(std::shared_ptr<View> top);

    std::vector<std::shared_ptr<View>> stack_;  // from bottom to top
    std::shared_ptr<DarkModal> darkModal_;
    Ref<KeshWindow> modalWindow_;
};

}  // namespace tallivar
