#pragma once

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/config/enums/InputActionId.h"
#include "game/input/touch/TouchUIButtonControl.h"

namespace tallivar {

class ReceiveButtonBase;

// Lets mouse and finger press one of the hero's actions through a button on the screen. Dodge, special attack and props click again
// while they are held. Every press that a receiver took is followed by exactly one release.
class BattleActionIdButtonBridge final : public Component,
                                         public ITouchButtonBridge,
                                         public DownHandler,
                                         public UpHandler,
                                         public ExitHandler {
public:
    static void Describe(Fields<BattleActionIdButtonBridge>& f);

    InputActionId actionId = InputActionId::None;
    InputActionId fallbackActionId = InputActionId::None;  // pressed if the first doesn't take the press

    // Fingers
    void SetTouchState(bool pressed, float dt) override;

    // The mouse. It is ignored on the button of a prop, which has a BattleRepeatClickTrigger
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
