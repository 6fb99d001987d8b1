#pragma once

#include <vector>

#include "engine/graph/talks/TalkRequests.h"
#include "game/world/interaction/Interactable.h"

namespace tallivar {

class AIDataController;
class CharacterTotalController;
class Sprite;
class TalkRunner;

// Starts a dialogue tree when it is used, and is one of the speakers. It can't be used again until the dialogue has ended.
class BeInteractTriggerDialogue final : public InteractableBase, public TalkActor {
public:
    static void Describe(Fields<BeInteractTriggerDialogue>& f);

    Ref<CharacterTotalController> Total;
    Ref<TalkRunner> bindDialogueTree;
    Ref<SceneObject> bindDialoguePoint;
    Ref<SceneObject> CanvasGO;                     // the prompt, shown while a character could use this object
    std::vector<Ref<AIDataController>> disableAI;  // minds that are suspended during the dialogue
    AssetRef<Sprite> portrait;
    Colour dialogueColor;
    // Raised when the dialogue starts and when it has ended. The listeners are called once and then removed
    Event<> onEnterTalk, onExitTalk;

    void Interact(SceneObject& entity, std::function<void()> onComplete) override;
    void OnFocus(SceneObject& entity) override;
    void OnEnterTalk() { SetTalking(true, onEnterTalk); }
    void OnExitTalk() { SetTalking(false, onExitTalk); }

    std::string ActorName() const override { return ObjectName(); }
    AnyAssetRef Portrait() const override { return portrait; }
    Colour DialogueColour() const override { return dialogueColor; }
    Vec3 DialoguePosition() const override;
    SceneObject* Body() const override { return &GetObject(); }

private:
    void Highlight(bool on) override;
    void SetTalking(bool talking, Event<>& once);
};

}  // namespace tallivar
