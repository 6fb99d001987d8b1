/*
 * Turns a held key into a click, with progress_ as the state between frames. The window calls
 * Update in every frame, which adds the elapsed share of HoldSeconds or, when the hold is broken
 * off, calls Reset. ShowProgress keeps the picture in step with progress_, and the sound runs from
 * the first step until Reset.
 */
#include "game/ui/battle/cards/windows/HoldButton.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/pointers/FirstLook.h"
#include "game/input/bindings/InputCenter.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"

namespace tallivar {

void HoldButton::Describe(Fields<HoldButton>& f) {
    f("action", &HoldButton::action);
    f("fill", &HoldButton::fill);
}
REGISTER(HoldButton);

bool HoldButton::IsHeldFor(const Object& window) const {
    if (!InputCenter::IsActionPressed(0, action)) return false;
    return action == InputActionId::UICancel ? UIInputTriggerCooldown::CanUseCancelForContext(&window)
                                             : UIInputTriggerCooldown::CanUseConfirmForContext(&window);
}

void HoldButton::Update(const Object& window, bool allowed) {
    Button& button = Need<Button>();
    if (!allowed || !button.IsUsable() || !IsHeldFor(window)) {
        // In the tutorial, the window above may hold the button, and it may close before the player lets go.
        if (heldIn_ == window.Id() || !InputCenter::IsActionPressed(0, action)) Reset();
        return;
    }

    heldIn_ = window.Id();
    InputCenter::SyncPromptFromAction(0, action);
    if (progress_ == 0) sound_ = PlaySound("UIHold");
    // A hold that began too early only takes longer, because the player looks at the button meanwhile.
    ShowProgress(std::min(progress_ + Time::UnscaledDelta() / HoldSeconds, 1.f));
    // At 60 frames per second, each frame adds about 0.037, so the bar is full after 27 frames.
    // The tolerance absorbs rounding in that sum. A full bar still waits here until FirstLook is
    // over.
    if (progress_ < 1 - Time::tolerance || !FirstLook::IsOver(&GetObject())) return;

    // Everything is put back before the click, because a handler may close the window or open
    // another one, where the key that is still held must not count again.
    Reset();
    IgnoreCurrentPress();
    button.clicked.Raise();
}

void HoldButton::Reset() {
    if (progress_ > 0) sound_.Stop();
    heldIn_ = 0;
    ShowProgress(0);
}

void HoldButton::IgnoreCurrentPress() const {
    if (!InputCenter::IsActionPressed(0, action)) return;
    if (action == InputActionId::UICancel)
        UIInputTriggerCooldown::BlockCancelUntilRelease();
    else
        UIInputTriggerCooldown::BlockConfirmUntilRelease();
}

void HoldButton::ShowProgress(float progress) {
    progress_ = progress;
    if (!fill) return;
    fill->SetFill(progress);
    fill->SetEnabled(progress > 0);
}

}  // namespace tallivar
