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

// What tells the two families of panels apart.
struct PanelFamily {
    const char* backdropTemplate;
    int canvasOrder;
    const char* warningBeforeInit;  // null for none
};

struct ScreenCacheCfg {
    std::string screenName, resourceName;
};

// One family's windows by name: it loads and caches them, stacks them over one backdrop, and takes keys and pad while one is open.
// Until `Internal_Init` it only accepts registrations.
class PanelControl : public Object, public IUIInputControl, public UIInputPolicy {
public:
    explicit PanelControl(const PanelFamily& family) : family_(family) {}

    void Internal_Init(SceneObject& windowLayer);
    bool CheckInit() const;
    // Loads nothing. A name that isn't registered is its own template's.
    void RegisterWindow(const ScreenCacheCfg& entry);
    // Loads it if need be. Null if that fails.
    PanelWindow* GetWindow(const std::string& name);

    // A window that is open already is only brought to the top
    void OpenWindow(const std::string& name, bool closeCurrent = false, const PanelArguments& arguments = {});
    void CloseWindow(const std::string& name);
    void CloseCurrentWindow() { CloseWindow(CurrentWindowName()); }
    void OpenOrCloseWindow(const std::string& name) { IsWindowShow(name) ? CloseWindow(name) : OpenWindow(name); }
    void CloseAllWindows();

    // Destroys one cached window, or all that are closed
    void CleanWindow(const std::string& name);
    void CleanWindowCache();

    // The current window is the one that was opened last
    const std::vector<std::string>& CurrentWindowList() const { return showing_; }
    std::string CurrentWindowName() const { return showing_.empty() ? "" : showing_.back(); }
    PanelWindow* CurrentWindow() const { return Cached(CurrentWindowName()); }
    bool IsWindowShow(const std::string& name) const { return std::ranges::count(showing_, name) > 0; }
    bool IsCurrentWindow(const std::string& name) const { return name == CurrentWindowName(); }
    Event<> On_WindowChangeHandle;

    // Keys and pad. Nothing reaches what lies below the current window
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
    // Puts the focus into the current window. False if it is there already.
    bool TakeFocus();

    PanelFamily family_;
    Ref<SceneObject> layer_, backdrop_;
    std::vector<std::string> showing_;
    std::map<std::string, Ref<PanelWindow>> windows_;
    std::map<std::string, std::string> templates_;
};

// The play-time rules' windows, and the login's below them
PanelControl& AntiGUIControl();
PanelControl& ALGUIControl();

}  // namespace tallivar
