#pragma once

namespace tallivar {

// One key both opens the options and cancels. This keeps one press of it from doing both, or from opening them again as they close.
class OptionWindowShortcutGuard {
public:
    // Views ask this in each frame in which nothing covers them: has the key for the options just been pressed?
    static bool ShouldOpenFromShortcut(int playerIndex);

    // For the window. Each notice holds until its key is seen at rest; both questions look for that themselves
    static bool ShouldIgnoreCancelAction(int playerIndex);
    static void NotifyWindowOpenedFromShortcut(int playerIndex);
    static void NotifyWindowClosed(int playerIndex);
    static void Refresh(int playerIndex);
};

}  // namespace tallivar
