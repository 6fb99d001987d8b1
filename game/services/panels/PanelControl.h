#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/services/panels/PanelScreen.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class SceneObject;

// What differs between the dialogs of the login and those of the play-time rules.
struct PanelFamily {
    const char* backdropTemplate;
    int canvasOrder;
    const char* warningBeforeInit;  // logged if a window is requested too early; may be null
};

struct ScreenCacheCfg {
    std::string screenName, resourceName;
};

// Manages the windows of the login, or of the play-time rules, by name. It loads and caches them, stacks them above a backdrop, and handles
// keys and gamepad while a window is open. Before `Internal_Init` windows can only be registered.
class PanelControl : public Object, public IUIInputControl, public UIInputPolicy {
public:
    explicit PanelControl(const PanelFamily& family) : family_(family) {}

    void Internal_Init(SceneObject& windowLayer);
    bool CheckInit() const;
    // Sets the template for a window's name, without loading it. If a name isn't registered, the template with the same name is used.
    void RegisterWindow(const ScreenCacheCfg& entry);
    // Returns the window with this name, and loads it if necessary. Null if that fails.
    PanelWindow* GetWindow(const std::string& name);

    // Open and close windows by name. Opening a window that is already open only moves it to the top
    void OpenWindow(const std::string& name, bool closeCurrent = false, const PanelArguments& arguments = {});
    void CloseWindow(const std::string& name);
    void CloseCurrentWindow() { CloseWindow(CurrentWindowName()); }
    void OpenOrCloseWindow(const std::string& name) { IsWindowShow(name) ? CloseWindow(name) : OpenWindow(name); }
    void CloseAllWindows();

    // Destroy the cached window with this name, or all windows that are closed
    void CleanWindow(const std::string& name);
    void CleanWindowCache();

    // Information on the open windows. The current window is the one that was opened last
    const std::vector<std::string>& CurrentWindowList() const { return showing_; }
    std::string CurrentWindowName() const { return showing_.empty() ? "" : showing_.back(); }
    PanelWindow* CurrentWindow() const { return Cached(CurrentWindowName()); }
    bool IsWindowShow(const std::string& name) const { return std::ranges::count(showing_, name) > 0; }
    bool IsCurrentWindow(const std::string& name) const { return name == CurrentWindowName(); }
    Event<> On_WindowChangeHandle;

    // Input from keys and gamepad, which never reaches anything below the current window
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return false; }
    bool TryHandleConfirm() override { return TakeFocus(); }
    bool TryHandleCancelAction() override;
    bool AllowCancel() const override { return false; }
    bool TryHandleNavigation(Vec2 direction) override;

private:
    PanelWindow* Cached(const std::string& name) const;
    void OnWindowShowing(PanelScreen& window);
    void OnWindowClosing(PanelScreen& window);
    void OnWindowClosed(PanelScreen& window);
    void OnStackChanged();
    void UpdateBackdrop();
    void OnClickBackdrop();

    void HoldControls();
    // Moves the focus into the current window. Returns false if it is already there.
    bool TakeFocus();

    PanelFamily family_;
    Ref<SceneObject> layer_, backdrop_;
    std::vector<std::string> showing_;
    std::map<std::string, Ref<PanelWindow>> windows_;
    std::map<std::string, std::string> templates_;
};

// Return the managers for the windows of the play-time rules, and for those of the login, which are drawn below them
PanelControl& AntiGUIControl();
PanelControl& ALGUIControl();

}  // namespace tallivar
