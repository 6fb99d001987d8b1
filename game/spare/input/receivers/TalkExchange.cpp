/*
 * Decides in every frame whether the button on this object holds the talk action, and withdraws it
 * as soon as talking is impossible or another button can interact.
 */
#include "game/spare/input/receivers/TalkExchange.h"

#include "engine/core/scene/SceneObject.h"
#include "game/input/receivers/InputReceiver.h"

namespace tallivar {

void ReceiveActionExchangeTalkExtra::OnFrame() {
    if (!tempAction || tempAction->Traits().kind != ActionTraits::Kind::Talk) return;
    if (tempAction->CanInteract() && !HasOtherInteractButton()) return ExchangeAction();
    ResetAction();
}

bool ReceiveActionExchangeTalkExtra::HasOtherInteractButton() const {
    const InputReceiver* receiver = GetObject().InParents<InputReceiver>();
    if (!receiver) return false;
    // Buttons without an action don't count, nor does the own button, whose exchanged action would
    // otherwise block itself.
    return std::ranges::any_of(receiver->GetReceives(ButtonType::Interact), [this](ReceiveButtonBase* each) {
        const auto* button = dynamic_cast<ReceiveButtonForAction*>(each);
        return button && button != InputReceive() && button->Action();
    });
}
REGISTER(ReceiveActionExchangeTalkExtra);

}  // namespace tallivar
