#include "game/ui/focus/UIInputTriggerCooldown.h"

#include <vector>

#include "engine/core/time/Time.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {
namespace {

// The state of one of the two buttons.
struct ButtonGate {
    bool CanUse(const Object* owner) {
        if (blockedUntilRelease || !owner) return !blockedUntilRelease;
        if (!pressOwner) pressOwner = owner->Id();
        blockedUntilRelease = pressOwner != owner->Id();
        return !blockedUntilRelease;
    }

    bool TryConsume(const Object* owner, float cooldown) {
        if (!CanUse(owner)) return false;
        if (IsStillAhead(nextAllowed)) {
            if (awaitsPause) nextAllowed = std::max(nextAllowed, Time::UnscaledNow() + pauseSeconds);
            return false;
        }
        nextAllowed = Time::UnscaledNow() + cooldown;
        awaitsPause = false;
        return true;
    }

    void EndPress(bool blockUntilRelease) {
        pressOwner = 0;
        blockedUntilRelease = blockUntilRelease;
    }

    static constexpr float pauseSeconds = 0.3f;

    double nextAllowed = 0;
    ObjectId pressOwner = 0;
    bool blockedUntilRelease = false, awaitsPause = false;
};

struct MenuGates {
    struct BlockedElement {
        ObjectId id;
        double until;
    };

    ButtonGate confirm, cancel;
    double focusSettlesAt = 0;
    std::vector<BlockedElement> blockedElements;
};

MenuGates& Gates() { return The<MenuGates>(); }

}  // namespace

bool IsStillAhead(double moment) { return Time::UnscaledNow() + Time::tolerance < moment; }

bool UIInputTriggerCooldown::TryConsumeConfirm(const Object* owner) {
    return !IsStillAhead(Gates().focusSettlesAt) && Gates().confirm.TryConsume(owner, ConfirmCooldownSeconds);
}

bool UIInputTriggerCooldown::TryConsumeCancel(const Object* owner) { return Gates().cancel.TryConsume(owner, CancelCooldownSeconds); }

bool UIInputTriggerCooldown::IsConfirmCooldownActive() { return IsStillAhead(Gates().confirm.nextAllowed); }

bool UIInputTriggerCooldown::CanUseConfirmForContext(const Object* owner) { return Gates().confirm.CanUse(owner); }
bool UIInputTriggerCooldown::CanUseCancelForContext(const Object* owner) { return Gates().cancel.CanUse(owner); }
void UIInputTriggerCooldown::BlockConfirmUntilRelease() { Gates().confirm.EndPress(true); }
void UIInputTriggerCooldown::BlockCancelUntilRelease() { Gates().cancel.EndPress(true); }

void UIInputTriggerCooldown::BlockConfirmOnSelectable(const Selectable* element, float durationSeconds) {
    if (!element) return;
    const double until = Time::UnscaledNow() + (durationSeconds > 0 ? durationSeconds : ConfirmCooldownSeconds);
    std::erase_if(Gates().blockedElements,
                  [&](const auto& blocked) { return blocked.id == element->Id() || !IsStillAhead(blocked.until); });
    Gates().blockedElements.push_back({element->Id(), std::max(until, Gates().confirm.nextAllowed)});
}

bool UIInputTriggerCooldown::IsConfirmBlockedForSelectable(const Selectable* element) {
    const auto blocksIt = [&](const auto& blocked) { return blocked.id == element->Id() && IsStillAhead(blocked.until); };
    return element && std::ranges::any_of(Gates().blockedElements, blocksIt);
}

void UIInputTriggerCooldown::IgnoreOngoingPresses(float durationSeconds) {
    for (ButtonGate* gate : {&Gates().confirm, &Gates().cancel}) {
        gate->nextAllowed = std::max(gate->nextAllowed, Time::UnscaledNow() + durationSeconds);
        gate->awaitsPause = true;
    }
}

// CanUse also stores the screen on which the press began.
void UIInputTriggerCooldown::NotifyConfirmPressed(const Object* owner) { Gates().confirm.CanUse(owner); }
void UIInputTriggerCooldown::NotifyCancelPressed(const Object* owner) { Gates().cancel.CanUse(owner); }
void UIInputTriggerCooldown::NotifyConfirmReleased() { Gates().confirm.EndPress(false); }
void UIInputTriggerCooldown::NotifyCancelReleased() { Gates().cancel.EndPress(false); }

void UIInputTriggerCooldown::NotifyNavigation() { Gates().focusSettlesAt = Time::UnscaledNow() + ConfirmBlockedAfterNavigationSeconds; }

void UIInputTriggerCooldown::RefreshActionReleaseState(bool confirmPressed, bool cancelPressed, bool confirmReleased, bool cancelReleased) {
    if (!confirmPressed && !confirmReleased) NotifyConfirmReleased();
    if (!cancelPressed && !cancelReleased) NotifyCancelReleased();
}

void UIInputTriggerCooldown::Reset() { Gates() = {}; }

}  // namespace tallivar
