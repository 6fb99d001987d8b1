#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

// Where the player is when he opens the options. That decides how he can leave.
enum class OptionWindowOpenMode { Battle, Menu, Outside };

// What the options are opened with. Opened with nothing, they take themselves to be in a battle.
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
    // Called once, when the window has fully closed.
    ClosedAction closedAction;
    // The key that opened it may also be the one that cancels, and is still down.
    bool openedFromShortcut = false;
};

}  // namespace tallivar
