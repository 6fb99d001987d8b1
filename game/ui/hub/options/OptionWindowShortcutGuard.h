#pragma once

namespace tallivar {

// Prevents one key press from both opening the options and closing them again, because the same key may be used for opening and for cancel.
class OptionWindowShortcutGuard {
public:
    // Whether the key for the options was just pressed, and not to close something else. Views call this in every frame while no window
    // covers them.
    static bool ShouldOpenFromShortcut(int playerIndex);

    // For the options window, which reports that it was opened with a key, and that it closes. After the first report it must ignore cancel
    // until the key has been released. After the second, the key doesn't open it again until then
    static bool ShouldIgnoreCancelAction(int playerIndex);
    static void NotifyWindowOpenedFromShortcut(int playerIndex);
    static void NotifyWindowClosed(int playerIndex);
    static void Refresh(int playerIndex);
};

}  // namespace tallivar
