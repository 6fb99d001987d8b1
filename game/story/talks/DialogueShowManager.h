#pragma once

#include <string_view>

#include "game/battle/feedback/EffectShowManagerBase.h"

namespace tallivar {

class DialogueChoiceShowBox;
class DialogueTalkShowBoxForm;
class TalkActor;
class StoryBox;

// The display of a dialogue: one line or one choice at a time.
class DialogueShowManager final : public EffectShowManagerBase {
public:
    static void Describe(Fields<DialogueShowManager>& f);

    // That of the effect facade, or null.
    static DialogueShowManager* Current();

    Ref<DialogueTalkShowBoxForm> talkBox;
    Ref<StoryBox> voiceoverBox;
    Ref<DialogueChoiceShowBox> choiceBox;
    Ref<SceneObject> onlyInputMask;  // keeps pointers off the view while a dialogue runs

    // Over the speaker; without one, in the voice-over box.
    StoryBox& OpenTalkBox(std::string_view text, TalkActor* speaker);
    void CloseExitsTalkBox();

    void Restart() override;
};

}  // namespace tallivar
