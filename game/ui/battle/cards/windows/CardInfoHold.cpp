/*
 * Turns a held input action into a long press on the current card, and releases that card before
 * another one is pressed.
 */
#include "game/ui/battle/cards/windows/CardInfoHold.h"

#include "game/input/bindings/InputCenter.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

void CardInfoHold::Update(UIComponent* card) {
    if (!card || !InputCenter::IsActionPressed(0, InputActionId::CardInfoHold)) return Release();
    if (held_ == card) return;

    InputCenter::SyncPromptFromAction(0, InputActionId::CardInfoHold);
    Release();
    held_ = card;
    UIEventClickContext context = card->CreateEventContext();
    card->InvokeLongPress(context);
}

void CardInfoHold::Release() {
    // Cleared before the handler runs, so that a nested call can't release the same card twice.
    const Ref<UIComponent> card = std::exchange(held_, nullptr);
    if (!card) return;
    UIEventClickContext context = card->CreateEventContext();
    card->InvokeLongPressRelease(context);
}

}  // namespace tallivar
