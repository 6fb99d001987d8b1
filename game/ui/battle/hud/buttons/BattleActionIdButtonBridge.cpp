#include "game/ui/battle/hud/buttons/BattleActionIdButtonBridge.h"

#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/battle/actions/Actions.h"
#include "game/config/enums/InputActionId.h"
#include "game/input/bindings/InputActionDefinition.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/input/receivers/ReceiveComponents.h"
#include "game/input/receivers/ReceiverAdapters.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/ui/battle/controls/ButtonInputUI.h"
#include "game/ui/battle/controls/KeshControllerParam.h"
#include "game/ui/battle/hud/buttons/SkillButtons.h"

namespace tallivar {

namespace {

bool SendToButton(ReceiveButtonBase* button, ButtonStatusType status, float dt) {
    return button && button->IsEnable() && button->ButtonAction(status, dt);
}

bool IsRepeatClickAction(InputActionId id) { return id >= InputActionId::Dodge && id <= InputActionId::ActiveProp2; }

}  // namespace

void BattleActionIdButtonBridge::Describe(Fields<BattleActionIdButtonBridge>& f) {
    f("actionId", &BattleActionIdButtonBridge::actionId);
    f("fallbackActionId", &BattleActionIdButtonBridge::fallbackActionId);
}
REGISTER(BattleActionIdButtonBridge);

void BattleActionIdButtonBridge::SetTouchState(bool pressed, float dt) {
    if (!pressed) return EndHold(touch_, dt);
    touch_.isHeld ? ContinueHold(touch_, dt) : BeginHold(touch_, dt);
}

void BattleActionIdButtonBridge::OnDown(const PointerEvent& event) {
    if (event.pointer == PointerEvent::leftMouse && !mouse_.isHeld && !Get<ActivePropButton>()) BeginHold(mouse_, Time::Delta());
}

void BattleActionIdButtonBridge::OnUp(const PointerEvent& event) {
    if (event.pointer == PointerEvent::leftMouse) EndHold(mouse_, Time::Delta());
}

void BattleActionIdButtonBridge::OnFrame() {
    if (mouse_.taker) ContinueHold(mouse_, Time::Delta());
}

void BattleActionIdButtonBridge::OnDisabled() {
    EndHold(mouse_, 0);
    EndHold(touch_, 0);
}

void BattleActionIdButtonBridge::BeginHold(Hold& hold, float dt) { hold = {true, 0, PressWithFallback(dt)}; }

void BattleActionIdButtonBridge::ContinueHold(Hold& hold, float dt) {
    if (IsRepeatClickAction(actionId)) hold.sinceClick += dt;
    if (hold.sinceClick < InputReceiver::RepeatClickInterval) SendToButton(hold.taker.Get(), ButtonStatusType::Press, dt);
    while (hold.sinceClick >= InputReceiver::RepeatClickInterval) {
        hold.sinceClick -= InputReceiver::RepeatClickInterval;
        SendToButton(hold.taker.Get(), ButtonStatusType::Up, dt);
        hold.taker = PressWithFallback(dt);
    }
}

// Releases the button even if it has been disabled since the press. This may be the reason why the object is being hidden now.
void BattleActionIdButtonBridge::EndHold(Hold& hold, float dt) {
    if (ReceiveButtonBase* taker = std::exchange(hold, {}).taker.Get()) taker->UpAction(dt);
}

ReceiveButtonBase* BattleActionIdButtonBridge::PressWithFallback(float dt) const {
    if (!ReceiverBase::IsGlobalInputEnabled()) return nullptr;
    const bool hasFallback = fallbackActionId != InputActionId::None && fallbackActionId != actionId;
    ReceiveButtonBase* primary = ButtonOf(actionId);
    const auto* forAction = dynamic_cast<ReceiveButtonForAction*>(primary);
    const bool hasNothingToUse = actionId == InputActionId::Interact && forAction &&
                                 !ButtonInputUIWithActionExchange::CanContextActionHandle(forAction->Action().Get());
    if (!(hasFallback && hasNothingToUse) && SendToButton(primary, ButtonStatusType::Down, dt)) return primary;

    ReceiveButtonBase* fallback = hasFallback ? ButtonOf(fallbackActionId) : nullptr;
    return SendToButton(fallback, ButtonStatusType::Down, dt) ? fallback : nullptr;
}

ReceiveButtonBase* BattleActionIdButtonBridge::ButtonOf(InputActionId id) const {
    InputReceiver* receiver = HeroInputReceiver();
    if (const auto* exchange = Get<ButtonInputUIWithActionExchange>(); !receiver && exchange && exchange->RegisteredReceiveButton()) {
        receiver = exchange->RegisteredReceiveButton()->GetObject().InParents<InputReceiver>(Inactive::Too);
    }
    if (!receiver || id == InputActionId::None) return nullptr;

    InputReceiverActionMigrationAdapter::Ensure(receiver, false);
    for (const Ref<ReceiveButtonBase>& button : receiver->buttonList) {
        if (button && button->actionId == id) return button.Get();
    }
    switch (id) {
        case InputActionId::Dodge: return receiver->Find(ButtonType::A);
        case InputActionId::Special: return receiver->Find(ButtonType::Y);
        case InputActionId::ActiveProp1: return receiver->Find(ButtonType::ZL);
        case InputActionId::ActiveProp2: return receiver->Find(ButtonType::ZR);
        case InputActionId::Interact: return receiver->Find(ButtonType::Interact);
        default: return nullptr;
    }
}

}  // namespace tallivar
