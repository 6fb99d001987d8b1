#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/focus/screens/UIInputPolicy.h"
#include "game/ui/hub/options/KeshOptionParam.h"
#include "game/ui/hub/options/OptionWindowOpenParam.h"

namespace tallivar {

class KeyBindingPage;
class LeavePage;
class OptionPage;
class SystemSettingsPage;

// The options window for the menu, the harbour and runs. This class contains the three pages and passes keys and gamepad to the visible
// one. The window always opens with the first page.
//
//     if (OptionWindowShortcutGuard::ShouldOpenFromShortcut(0)) UI_Win_Option::Open(OptionWindowOpenParam::CreateMenu(nullptr, true));
class UI_Win_Option final : public KeshExtendWindow<KeshOptionParam>, public IUIInputControl, public UIInputPolicy, public IUpdateable {
public:
    static std::shared_ptr<UI_Win_Option> Instance();
    UI_Win_Option();
    ~UI_Win_Option() override;

    // Open and close the window with its animation. `closedBack` is called after the action that was passed to Open. If the window isn't
    // open, it is ignored
    static void Open(UIParam param);
    void Close(std::function<void()> closedBack = nullptr);

    // Keys and gamepad. Gamepads change tabs with the shoulder buttons, so their focus stays on the page. Keys reach the tabs from the edge
    // of the page.
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }
    bool TryHandleConfirm() override;
    bool TryHandleCancelAction() override;
    bool TryHandleNavigation(Vec2 direction) override;
    bool TryHandleTab(int step) override;
    bool TryHandleSubTab(int step) override;

    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override { EnsureFocus(); }
    void OnResume() override { EnsureFocus(); }
    void OnClosing() override;
    void OnClosed() override;
    void OnDestroy() override;

    void TurnTo(const OptionPage& page);
    void FollowTabs();
    OptionPage* PageOfCurrentTab() const;
    FocusPage TabsAround() const;
    bool MoveAmongTabs(Vec2 direction) const;
    void EnsureFocus();
    void HandleLocalizationChanged();

    std::unique_ptr<SystemSettingsPage> settings_;
    std::unique_ptr<KeyBindingPage> keys_;
    std::unique_ptr<LeavePage> leave_;
    Ref<OptionPage> shownPage_;

    std::vector<std::function<void()>> closedActions_;
};

}  // namespace tallivar
