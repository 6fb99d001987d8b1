/*
 * Switches between the boxes in which a dialogue appears. Opening a line closes both line boxes
 * first, so that a voice-over and a speaker's line never stand side by side, and returns the
 * opened box so that the caller can follow its progress. The boxes are used without a null check,
 * so they must be assigned before the first line.
 */
#include "game/story/talks/DialogueShowManager.h"

#include "engine/core/fields/Fields.h"
#include "engine/graph/talks/TalkRequests.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/story/talks/boxes/Boxes.h"
#include "game/story/talks/boxes/DialogueChoiceShowBox.h"

namespace tallivar {

void DialogueShowManager::Describe(Fields<DialogueShowManager>& f) {
    f.Base<EffectShowManagerBase>();
    f("talkBox", &DialogueShowManager::talkBox);
    f("voiceoverBox", &DialogueShowManager::voiceoverBox);
    f("choiceBox", &DialogueShowManager::choiceBox);
    f("onlyInputMask", &DialogueShowManager::onlyInputMask);
}
REGISTER(DialogueShowManager);

DialogueShowManager* DialogueShowManager::Current() {
    const TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    return effects ? effects->dialogueShow.As<DialogueShowManager>().Get() : nullptr;
}

StoryBox& DialogueShowManager::OpenTalkBox(std::string_view text, TalkActor* speaker) {
    CloseExitsTalkBox();
    // This is also set for a voice-over, where it is null, so that the talk box doesn't keep the
    // previous speaker.
    talkBox->speaker = speaker;
    if (speaker) talkBox->SetName(speaker->ActorName(), speaker->DialogueColour());
    StoryBox& box = speaker ? *talkBox : *voiceoverBox;
    box.OpenBox(text);
    return box;
}

void DialogueShowManager::CloseExitsTalkBox() {
    talkBox->CloseAtOnce();
    voiceoverBox->CloseAtOnce();
}

void DialogueShowManager::Restart() {
    CloseExitsTalkBox();
    // `CloseExitsTalkBox` leaves the choice box alone, so a dialogue that is stopped during a
    // choice needs this to remove it.
    choiceBox->Hide();
}

}  // namespace tallivar
