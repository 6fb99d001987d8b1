#pragma once

namespace tallivar {

class Object;
class Selectable;

// The gate before confirm and cancel. It keeps them apart in time, and ties each press to the screen on which it began, its owner, so
// that it can't act on one that has opened since. Without an owner that isn't asked. All times are unscaled.
class UIInputTriggerCooldown {
public:
    static constexpr float ConfirmCooldownSeconds = 0.33f, CancelCooldownSeconds = 0.33f;
    static constexpr float ConfirmBlockedAfterNavigationSeconds = 0.25f;

    // Whether it may act now. If so, the wait for the next one begins
    static bool TryConsumeConfirm(const Object* owner = nullptr);
    static bool TryConsumeCancel(const Object* owner = nullptr);
    static bool IsConfirmCooldownActive();

    // For screens that count how long a button is held: is this press theirs? And once it has acted, its release shall not
    static bool CanUseConfirmForContext(const Object* owner);
    static bool CanUseCancelForContext(const Object* owner);
    static void BlockConfirmUntilRelease();
    static void BlockCancelUntilRelease();

    // One element refuses confirm for a while: as long as the cool-down, unless told otherwise, and never shorter than what is left of it
    static void BlockConfirmOnSelectable(const Selectable* element, float durationSeconds = 0);
    static bool IsConfirmBlockedForSelectable(const Selectable* element);

    // What the receivers report
    static void NotifyConfirmPressed(const Object* owner);
    static void NotifyCancelPressed(const Object* owner);
    static void NotifyConfirmReleased();
    static void NotifyCancelReleased();
    static void NotifyNavigation();
    // Once a frame, for releases that no receiver was there to report.
    static void RefreshActionReleaseState(bool confirmPressed, bool cancelPressed, bool confirmReleased = false,
                                          bool cancelReleased = false);

    static void Reset();
};

// Whether a moment of unscaled time is still to come.
bool IsStillAhead(double moment);

}  // namespace tallivar
