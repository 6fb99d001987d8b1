/*
 * Runs a dialogue when the object is used and keeps the object locked until the dialogue ends.
 * Interact drops the focus, and OnEnterTalk suspends the listed minds and bars further use. The
 * caller's `onComplete` then waits in `onExitTalk` until the end of the dialogue calls OnExitTalk,
 * which undoes the lock and raises that event.
 */
#include "game/world/interaction/BeInteractTriggerDialogue.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/render/Sprite.h"
#include "game/battle/Needs.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void BeInteractTriggerDialogue::Describe(Fields<BeInteractTriggerDialogue>& f) {
    f.Base<InteractableBase>();
    f("Total", &BeInteractTriggerDialogue::Total);
    f("bindDialogueTree", &BeInteractTriggerDialogue::bindDialogueTree);
    f("bindDialoguePoint", &BeInteractTriggerDialogue::bindDialoguePoint);
    f("CanvasGO", &BeInteractTriggerDialogue::CanvasGO);
    f("disableAI", &BeInteractTriggerDialogue::disableAI);
    f("portrait", &BeInteractTriggerDialogue::portrait);
    f("dialogueColor", &BeInteractTriggerDialogue::dialogueColor);
}
REGISTER(BeInteractTriggerDialogue);

Vec3 BeInteractTriggerDialogue::DialoguePosition() const { return (bindDialoguePoint ? *bindDialoguePoint : GetObject()).Position(); }

void BeInteractTriggerDialogue::OnFocus(SceneObject& entity) {
    if (Interactable()) InteractableBase::OnFocus(entity);
}

void BeInteractTriggerDialogue::Highlight(bool on) {
    InteractableBase::Highlight(on);
    if (CanvasGO) CanvasGO->SetActive(on);
}

void BeInteractTriggerDialogue::Interact(SceneObject& entity, std::function<void()> onComplete) {
    // A refused use still completes at once, because the character's search stays paused until
    // then.
    if (!Interactable() || !bindDialogueTree) return onComplete ? onComplete() : void();

    OnUnfocus(entity);
    OnEnterTalk();
    bindDialogueTree->BindActor("Player", &entity);
    // Added before the dialogue starts, so that even one that ends immediately finds it.
    if (onComplete) onExitTalk.Add(this, std::move(onComplete));
    StartDialogue(*bindDialogueTree, [self = Ref(this)] {
        if (self) self->OnExitTalk();
    });
}

void BeInteractTriggerDialogue::SetTalking(bool talking, Event<>& once) {
    for (const Ref<AIDataController>& ai : disableAI) {
        if (ai) ai->Disable = talking;
    }
    SetInteractable(!talking);
    // Moving the listeners out first means that one added during the raise is kept for the next
    // talk.
    const Event<> listeners = std::move(once);
    listeners.Raise();
}

}  // namespace tallivar
