#pragma once

#include <functional>
#include <string_view>

#include "engine/core/time/Task.h"
#include "game/ui/hub/options/OptionWindowOpenParam.h"
#include "game/ui/hub/options/pages/OptionPage.h"

namespace tallivar {

class UI_Win_Option;

// Where the player leaves what he is doing: the options, the run, the harbour or the game. Only one way out is taken at a time.
class LeavePage final : public OptionPage {
public:
    LeavePage(KeshOptionParam& parts, UI_Win_Option& window);

    // Decides which ways out there are, and where "return" leads.
    void ApplyOpenMode(OptionWindowOpenMode mode);
    // The buttons are locked for exactly as long as a way out is being taken.
    void RefreshLocks();
    void RefreshFocusScope() override;

private:
    // The buttons
    void Return();
    void GiveUp();
    void ConfirmExitGame();

    void Confirm(std::string_view questionKey, std::function<void(LeavePage&)> onConfirmed);
    void CloseAndThen(Task<> (*flow)());
    void BeginExitFlow(Task<> (*flow)());

    Ref<UI_Win_Option> window_;
    OptionWindowOpenMode currentOpenMode_ = OptionWindowOpenMode::Battle;
    Task<> exitFlow_;
};

}  // namespace tallivar
