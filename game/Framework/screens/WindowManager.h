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

// The stack of windows, with one dark backdrop just below the topmost modal one. A window is in the stack from `Open`, also while its
// template loads, until it begins to close. "CHANGED" is posted when one has begun to show or to close.
class WindowManager : public BaseViewManager {
public:
    WindowManager(Ref<SceneObject> windowLayer, std::shared_ptr<DarkModal> darkModal);

    // Does nothing for a window that is in the stack, whatever the motion and parameter.
    void Open(std::shared_ptr<KeshWindow> window, std::shared_ptr<BaseUIMotion> motion = nullptr, UIParam param = nullptr);
    // Does nothing for one that isn't. One frame later, whatever is left on top is resumed.
    void Close(const KeshScreen* window, bool useEffect = true);
    void Close(const std::shared_ptr<KeshWindow>& window, bool useEffect = true) { Close(window.get(), useEffect); }
    void CloseAll(bool useEffect = true);

    // The top of the stack
    KeshWindow* TopWindow() const;
    std::string_view TopWindowName() const;
    bool HasOpened() const { return !stack_.empty(); }
    // The window that presses belong to: the top one, but for those that only float by and ask for nothing, like a tip.
    KeshWindow* WindowInCharge() const;
    // That one takes the controls away from the hero.
    bool HasInputBlocker() const;

    // That very window, or one of exactly that class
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

    // Reaches `OnCmd` of every open screen that takes commands.
    void SendCmd(UICMD cmd, std::vector<std::any> param = {});

private:
    void OnViewShow(View* record) override;
    void OnViewClose(View* record) override;
    void OnViewDropped(View* record) override { OnViewClose(record); }
    void OnClickModal();
    void Restack();
    Routine ResumeNextFrame(std::shared_ptr<View> top);

    std::vector<std::shared_ptr<View>> stack_;  // from the bottom up
    std::shared_ptr<DarkModal> darkModal_;
    Ref<KeshWindow> modalWindow_;
};

}  // namespace tallivar
