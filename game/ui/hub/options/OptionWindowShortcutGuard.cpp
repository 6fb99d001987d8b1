/*
 * Remembers for each player which key presses have already opened or closed the options, and
 * blocks them until the key is up. The two Notify methods set a flag, and Refresh clears it once
 * the key is no longer held. Both queries refresh first, so they never answer from an outdated
 * flag.
 */
#include "game/ui/hub/options/OptionWindowShortcutGuard.h"

#include <map>

#include "engine/core/The.h"
#include "game/input/bindings/InputCenter.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"

namespace tallivar {
namespace {

struct SpentOptionKeys {
    bool suppressOpenUntilRelease = false, suppressCancelUntilRelease = false;
};

// The map creates an entry with both flags false when a player is asked about for the first time,
// so no setup is needed.
SpentOptionKeys& SpentKeysOf(int playerIndex) { return The<std::map<int, SpentOptionKeys>>()[playerIndex]; }

}  // namespace

bool OptionWindowShortcutGuard::ShouldOpenFromShortcut(int playerIndex) {
    Refresh(playerIndex);
    if (SpentKeysOf(playerIndex).suppressOpenUntilRelease || !InputCenter::IsActionDown(playerIndex, InputActionId::OpenOptionWindow))
        return false;
    // Somebody who presses the key twice to close a window doesn't want another one.
    return !UIInputTriggerCooldown::HasJustCancelled() || !InputCenter::IsActionDown(playerIndex, InputActionId::UICancel);
}

bool OptionWindowShortcutGuard::ShouldIgnoreCancelAction(int playerIndex) {
    Refresh(playerIndex);
    return SpentKeysOf(playerIndex).suppressCancelUntilRelease;
}

void OptionWindowShortcutGuard::NotifyWindowOpenedFromShortcut(int playerIndex) {
    SpentKeysOf(playerIndex).suppressCancelUntilRelease = true;
}

void OptionWindowShortcutGuard::NotifyWindowClosed(int playerIndex) { SpentKeysOf(playerIndex).suppressOpenUntilRelease = true; }

void OptionWindowShortcutGuard::Refresh(int playerIndex) {
    SpentOptionKeys& spent = SpentKeysOf(playerIndex);
    // `&=` can clear a flag but never set it. Holding the key later doesn't start a new block.
    spent.suppressOpenUntilRelease &= InputCenter::IsActionPressed(playerIndex, InputActionId::OpenOptionWindow);
    spent.suppressCancelUntilRelease &= InputCenter::IsActionPressed(playerIndex, InputActionId::UICancel);
}

}  // namespace tallivar
