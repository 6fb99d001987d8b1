#pragma once

#include <string_view>

#include "game/battle/feedback/EffectShowManagerBase.h"

namespace tallivar {

class DialogueChoiceShowBox;
class DialogueTalkShowBoxForm;
class TalkActor;
class StoryBox;

// Displays dialogues: one line or one choice at a time.
class DialogueShowManager final : public EffectShowManagerBase {
public:
    static void Describe(Fields<DialogueShowManager>& f);

    // Returns the display for dialogues, `TallivarEffectManager::dialogueShow`. Null while the main scene isn't loaded.
    static DialogueShowManager* Current();

    Ref<DialogueTalkShowBoxForm> talkBox;
    Ref<StoryBox> voiceoverBox;
    Ref<DialogueChoiceShowBox> choiceBox;
    Ref<SceneObject> onlyInputMask;  // during a dialogue, keeps clicks from the interface behind it

    // Opens a box above the speaker, or the voice-over box if there is no speaker.
    StoryBox& OpenTalkBox(std::string_view text, TalkActor* speaker);
    void CloseExitsTalkBox();

    void Restart() override;
};

}  // namespace tallivar
