#pragma once

#include <functional>
#include <memory>

#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/hub/options/OptionWindowOpenParam.h"

namespace tallivar {

// The options: one window for the menu, the harbour and the run.
//
//     if (OptionWindowShortcutGuard::ShouldOpenFromShortcut(0)) UI_Win_Option::Open(OptionWindowOpenParam::CreateMenu(nullptr, true));
class UI_Win_Option final : public KeshExtendWindow<> {
public:
    static std::shared_ptr<UI_Win_Option> Instance();

    // Both with the window's motion. `closedBack` is called after the action that it was opened with
    static void Open(UIParam param);
    void Close(std::function<void()> closedBack = nullptr);

private:
    void OnShowing(const UIParam& param) override;
    void OnClosed() override;

    std::vector<std::function<void()>> closedActions_;
};

}  // namespace tallivar
