#pragma once

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/config/enums/InputActionId.h"
#include "game/input/touch/TouchUIButtonControl.h"

namespace tallivar {

class ReceiveButtonBase;

// Triggers one of the hero's actions by clicking or touching a button on the screen. While dodge, special attack or a prop is held, it is
// triggered repeatedly. Every press that a receiver has accepted is followed by exactly one release.
class BattleActionIdButtonBridge final : public Component,
                                         public ITouchButtonBridge,
                                         public DownHandler,
                                         public UpHandler,
                                         public ExitHandler {
public:
    static void Describe(Fields<BattleActionIdButtonBridge>& f);

    InputActionId actionId = InputActionId::None;
    InputActionId fallbackActionId = InputActionId::None;  // used if the first action doesn't accept the press

    // Presses by touch
    void SetTouchState(bool pressed, float dt) override;

    // Mouse. Ignored on a prop's button, which has a BattleRepeatClickTrigger
    void OnDown(const PointerEvent& event) override;
    void OnUp(const PointerEvent& event) override;
    void OnExit(const PointerEvent& event) override { OnUp(event); }

    void OnFrame() override;
    void OnDisabled() override;

private:
    struct Hold {
        bool isHeld = false;
        float sinceClick = 0;
        Ref<ReceiveButtonBase> taker;
    };

    void BeginHold(Hold& hold, float dt);
    void ContinueHold(Hold& hold, float dt);
    static void EndHold(Hold& hold, float dt);

    ReceiveButtonBase* PressWithFallback(float dt) const;
    ReceiveButtonBase* ButtonOf(InputActionId id) const;

    Hold mouse_, touch_;
};

}  // namespace tallivar
