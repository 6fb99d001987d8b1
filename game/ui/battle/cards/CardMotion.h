#pragma once

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

// Moves a card's face while the card itself, which takes the pointer, stays in place: the face is dealt, and rises under the focus or the
// pointer. It runs on unscaled time, and input never waits for it.
class CardMotion final : public Component,
                         public EnterHandler,
                         public ExitHandler,
                         public IEnterCurrent,
                         public IExitCurrent,
                         public IUISelectorTargetProvider {
public:
    static void Describe(Fields<CardMotion>& f);

    Ref<Rect> face;  // needs a Group

    // The face is hidden for the delay, and then slides in from the left.
    void Deal(float delay);

    void OnEnter(const PointerEvent&) override { Change(isPointedAt_, true); }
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
    float risen_ = 0, dealt_ = 1;  // shares; `dealt_` is negative during the delay
};

}  // namespace tallivar
