#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

// Where the player is when the options are opened: in a run, in the main menu, or on the harbour square (`Outside`). This determines the
// buttons for leaving.
enum class OptionWindowOpenMode { Battle, Menu, Outside };

// The parameter of the options window. By default it is opened for a battle.
class OptionWindowOpenParam final : public IUIParam {
public:
    using ClosedAction = std::function<void()>;

    static UIParam CreateBattle(ClosedAction closedAction = nullptr, bool openedFromShortcut = false) {
        return std::make_shared<OptionWindowOpenParam>(OptionWindowOpenMode::Battle, std::move(closedAction), openedFromShortcut);
    }
    static UIParam CreateMenu(ClosedAction closedAction = nullptr, bool openedFromShortcut = false) {
        return std::make_shared<OptionWindowOpenParam>(OptionWindowOpenMode::Menu, std::move(closedAction), openedFromShortcut);
    }
    static UIParam CreateOutside(ClosedAction closedAction = nullptr, bool openedFromShortcut = false) {
        return std::make_shared<OptionWindowOpenParam>(OptionWindowOpenMode::Outside, std::move(closedAction), openedFromShortcut);
    }

    OptionWindowOpenParam() = default;
    OptionWindowOpenParam(OptionWindowOpenMode mode, ClosedAction closed, bool fromShortcut)
        : openMode(mode), closedAction(std::move(closed)), openedFromShortcut(fromShortcut) {}

    OptionWindowOpenMode openMode = OptionWindowOpenMode::Battle;
    // Called once when the window has completely closed.
    ClosedAction closedAction;
    // Whether the window was opened by a key. The same key may also be cancel, and is still pressed.
    bool openedFromShortcut = false;
};

}  // namespace tallivar
