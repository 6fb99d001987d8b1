/*
 * Keeps two independent window managers, each with a cache by name and a stack of names whose last
 * entry is the current window. Opening loads or finds a window, and the events of the window
 * itself then change the stack, so windows that are shown or closed directly are tracked too. Each
 * change of the stack tells the listeners, then moves the backdrop, then takes or releases the
 * input. `Internal_Init` must come first, because it supplies the layer and the backdrop that
 * these steps use.
 */
#include "game/services/panels/PanelControl.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/pointers/Pointers.h"
#include "game/services/panels/PanelScreen.h"
#include "game/services/panels/RowFocus.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/screens/PanelsOnTop.h"
#include "game/ui/focus/screens/UIInputControlManager.h"

namespace tallivar {
namespace {

struct PanelControls {
    // The order 1600 puts these windows above those of the login with 1500. The login has no
    // warning text, so its `CheckInit` fails silently.
    PanelControl playTime{{"AntiDarkModal", 1600, "The anti addiction system is not initialized"}};
    PanelControl login{{"ALDarkModal", 1500, nullptr}};
};

// Scrolls by half a page. Returns false at the end.
bool ScrollTowards(ScrollView& view, float up) {
    const float range = view.Range().y, position = view.Position(Vertical);
    // Without a range there is nothing to scroll, and the division below would fail. The small
    // tolerance counts a position such as 0.9995 as the end.
    if (range <= 0 || up == 0 || (up > 0 ? position > 0.999f : position < 0.001f)) return false;
    // Positions run from 0 at the bottom to 1 at the top, so half a viewport is divided by the
    // range. With a height of 400 and a range of 1000, a step is 0.2: from 0.5 up to 0.7, and from
    // 0.9 only to 1.
    view.SetPosition(Vertical, Clamp01(position + std::copysign(view.Viewport().Height() / 2 / range, up)));
    return true;
}

}  // namespace

PanelControl& AntiGUIControl() { return The<PanelControls>().playTime; }
PanelControl& ALGUIControl() { return The<PanelControls>().login; }

// ---- Loading

void PanelControl::Internal_Init(SceneObject& windowLayer) {
    // A repeated call changes nothing, so the first layer stays in use and there is only one
    // backdrop.
    if (layer_) return;
    layer_ = windowLayer;
    backdrop_ = CopyTemplate(family_.backdropTemplate, &windowLayer);
    backdrop_->SetName("DarkModal");
    backdrop_->Need<Button>().clicked.Add(this, &PanelControl::OnClickBackdrop);
    UpdateBackdrop();
}

bool PanelControl::CheckInit() const {
    if (!layer_ && family_.warningBeforeInit) Log::Warning(family_.warningBeforeInit);
    return static_cast<bool>(layer_);
}

void PanelControl::RegisterWindow(const ScreenCacheCfg& entry) {
    // `emplace` doesn't overwrite: after a duplicate, the first template stays registered.
    if (!templates_.emplace(entry.screenName, entry.resourceName).second)
        Log::Error("重复注册ScreenName：{0}", entry.screenName);  // registered twice
}

PanelWindow* PanelControl::Cached(const std::string& name) const { return windows_.contains(name) ? windows_.at(name).Get() : nullptr; }

PanelWindow* PanelControl::GetWindow(const std::string& name) {
    if (!CheckInit() || name.empty()) return nullptr;
    if (PanelWindow* window = Cached(name)) return window;

    const std::string& resource = templates_.contains(name) ? templates_.at(name) : name;
    const AssetRef<Template> found = The<Assets>().TryLoad<Template>(resource);
    // The component is checked on the template, before anything is copied, so a wrong template
    // leaves no object behind in the layer.
    if (!found || !found->Root().Get<PanelWindow>()) {
        // "It has no window component", "no such template"
        found ? Log::Error("{0}预制未添加KeshWindow脚本!", name) : Log::Error("未找到预制:Windows/{0}", resource);
        return nullptr;
    }
    PanelWindow& window = found->Copy(layer_.Get()).Need<PanelWindow>();
    // The stack and the cache identify the window by this name, so it must be set before the
    // window is first shown.
    window.screenName = name;
    window.On_ShowingHandle.Add(this, &PanelControl::OnWindowShowing);
    window.On_ClosingHandle.Add(this, &PanelControl::OnWindowClosing);
    window.On_ClosedHandle.Add(this, &PanelControl::OnWindowClosed);
    windows_[name] = window;
    return &window;
}

void PanelControl::CleanWindow(const std::string& name) {
    PanelWindow* window = Cached(name);
    if (!window) return;
    // The window leaves the cache first but is destroyed last. `name` can be the window's own
    // `screenName`, as in `OnWindowClosed`, and stays valid until then.
    windows_.erase(name);
    // A window that is still open is taken off the stack directly. `CloseScreen` isn't called, so
    // its closing hooks don't run here.
    if (IsWindowShow(window->screenName)) OnWindowClosing(*window);
    Destroy(window->GetObject());
}

void PanelControl::CleanWindowCache() {
    // Iterates over a copy, because `CleanWindow` erases from `windows_`.
    for (const auto& [name, window] : std::map(windows_)) {
        if (window && window->IsClosed()) CleanWindow(name);
    }
}

// ---- Opening, closing and stacking

void PanelControl::OpenWindow(const std::string& name, bool closeCurrent, const PanelArguments& arguments) {
    if (!CheckInit()) return;
    // This happens before the new window is looked up. If that fails, the old window stays closed.
    // If both are the same window, it closes and opens again with the new arguments.
    if (closeCurrent) CloseCurrentWindow();
    PanelWindow* window = GetWindow(name);
    if (!window) return;
    // Must precede `ShowScreen`, which leads to `UpdateBackdrop`, where the window's depth decides
    // the place of the backdrop.
    window->SetTopDepth();
    if (!window->IsOpened()) return window->ShowScreen(arguments);
    // The window drawn on top must also be the one that receives the input.
    if (!IsCurrentWindow(name)) OnWindowShowing(*window);
}

void PanelControl::CloseWindow(const std::string& name) {
    if (PanelWindow* window = CheckInit() ? Cached(name) : nullptr) window->CloseScreen();
}

void PanelControl::CloseAllWindows() {
    // The copy is needed because each closing window removes its name from `showing_`.
    for (const std::string& name : std::vector(showing_)) CloseWindow(name);
}

void PanelControl::OnWindowShowing(PanelScreen& window) {
    // Erasing first keeps each name in the stack once, also when an open window moves to the top:
    // A, B becomes B, A.
    std::erase(showing_, window.screenName);
    showing_.push_back(window.screenName);
    OnStackChanged();
}

void PanelControl::OnWindowClosing(PanelScreen& window) {
    std::erase(showing_, window.screenName);
    OnStackChanged();
}

void PanelControl::OnWindowClosed(PanelScreen& window) {
    // A hook may have opened the window again while it closed. It is kept then.
    if (window.donotCache && window.IsClosed()) CleanWindow(window.screenName);
}

void PanelControl::OnStackChanged() {
    On_WindowChangeHandle.Raise();
    UpdateBackdrop();
    HoldControls();
}

void PanelControl::UpdateBackdrop() {
    // Searches from the top for the highest modal window. If a window that isn't modal lies above
    // it, the backdrop stays below both.
    const auto topModal =
        std::find_if(showing_.rbegin(), showing_.rend(), [&](const std::string& name) { return Cached(name) && Cached(name)->modal; });
    backdrop_->SetActive(topModal != showing_.rend());
    if (topModal == showing_.rend()) return;
    const PanelWindow& window = *Cached(*topModal);
    // Moving the backdrop to the end first makes the window's index independent of where the
    // backdrop was. From backdrop, A, B it becomes A, B, backdrop. B now has index 1, and
    // inserting the backdrop there gives A, backdrop, B. Without this step, the backdrop could end
    // up above B.
    backdrop_->SetAsLastSibling();
    backdrop_->SetSiblingIndex(window.Depth());
    backdrop_->Need<Picture>().SetAlpha(window.modalAlpha);
}

void PanelControl::OnClickBackdrop() {
    if (PanelWindow* window = CurrentWindow(); window && window->modal) window->OnClickModalHandle();
}

// ---- Input from keys and gamepad

void PanelControl::HoldControls() {
    const bool holds = !showing_.empty();
    The<PanelsOnTop>().Set(family_.canvasOrder, holds ? this : nullptr, *this);
    if (UIInputControlManager* controls = UIInputControlManager::CurrentInstance())
        holds ? controls->OpenUI(*this) : controls->CloseUI(*this);
    // While another manager's windows decide the input, the focus is theirs and must not be
    // cleared.
    if (holds && The<PanelsOnTop>().Policy() != this) return;
    SelectFormsManager::ClearCurrent();
    The<Pointers>().Select(nullptr);
    if (holds) TakeFocus();
}

bool PanelControl::TakeFocus() {
    // Requires an open window, as do the handlers for cancel and navigation below.
    const SceneObject& window = CurrentWindow()->GetObject();
    const Selectable* focused = SelectFormsManager::CurrentSelect();
    if (focused && focused->IsUsable() && focused->GetObject().IsWithin(window)) return false;
    SelectFormsManager::SetCurrentSelect(SelectFormsManager::GetNewSelectable(window.AllInChildren<Selectable>()));
    return true;
}

bool PanelControl::TryHandleCancelAction() {
    CurrentWindow()->BackScreen();
    return true;
}

bool PanelControl::TryHandleNavigation(Vec2 direction) {
    // If the focus was outside the window, the first press only brings it in and doesn't move it
    // further.
    if (TakeFocus()) return true;
    const PanelWindow& window = *CurrentWindow();
    MoveFocusByRows(window.GetObject(), direction);
    // Up and down also scroll the text, whether or not the focus could move.
    if (window.scrollRect) ScrollTowards(*window.scrollRect, direction.y);
    return true;
}

}  // namespace tallivar
