#pragma once

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

// Moves the face of a card while the card itself, which receives the pointer, stays in place. The face slides in when it is dealt, and
// rises while the card is focused or hovered by the mouse. It doesn't rise below a finger, because the button that is tapped would slip
// away. It uses unscaled time, and input works during the movement.
class CardMotion final : public Component,
                         public EnterHandler,
                         public ExitHandler,
                         public IEnterCurrent,
                         public IExitCurrent,
                         public IUISelectorTargetProvider {
public:
    static void Describe(Fields<CardMotion>& f);

    Ref<Rect> face;  // the part of the card that moves; needs a Group

    // Hides the card's face during the delay, and then lets it slide in from the left. The player gets a FirstLook at it.
    void Deal(float delay);

    void OnEnter(const PointerEvent& event) override { Change(isPointedAt_, !event.IsFinger()); }
    void OnExit(const PointerEvent&) override { Change(isPointedAt_, false); }
    void Enter() override { Change(isFocused_, true); }
    void Exit() override { Change(isFocused_, false); }
    Rect* GetUISelectorTarget() override { return face.Get(); }

    void OnFrame() override;
    void OnDisabled() override;

private:
    void Change(bool& flag, bool on);
    void Show() const;

    bool isPointedAt_ = false, isFocused_ = false;
    float risen_ = 0, dealt_ = 1;  // progress of rising and of sliding in, 0 to 1; `dealt_` is negative during the delay
};

}  // namespace tallivar
