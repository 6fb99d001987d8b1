// Clips in which a character makes a sound or speaks.
#include "engine/core/fields/Fields.h"
#include "engine/timeline/Director.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/actions/motion/KinematicAction.h"
#include "game/common/Marks.h"
#include "game/common/text/I18n.h"
#include "game/config/table/cells/CellMarks.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/story/talks/UITextShowManager.h"
#include "game/story/timeline/acting/PlayActionBehaviour.h"
#include "game/world/interaction/TalkPoint.h"

namespace tallivar {

// Plays a sound. A sound that doesn't loop plays to its end, even if the clip ends earlier.
class PlayAudioActionBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<PlayAudioActionBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("audioId", &PlayAudioActionBehaviour::audioId).Mark(AudioId);
        f("audioClip", &PlayAudioActionBehaviour::audioClip);
        f("isLoop", &PlayAudioActionBehaviour::isLoop);
        f("stopOnEnd", &PlayAudioActionBehaviour::stopOnEnd);
    }

    std::string audioId;
    AssetRef<Sound> audioClip;  // used instead of the id, if set
    bool isLoop = false, stopOnEnd = true;

private:
    void Begin() override {
        AudioSystem* audio = Visitor::Audio();
        if (audio)
            track_ =
                audioClip ? audio->PlayTimelineSound(audioClip, isLoop) : audio->PlayTimelineSound(audioId, isLoop, actionManager_.Get());
    }
    void Finish() override {
        if (isLoop && stopOnEnd && track_ && Visitor::Audio()) Visitor::Audio()->StopTimelineSound(track_);
    }

    SoundTrack track_;
};
REGISTER(PlayAudioActionBehaviour);

// The base of clips that close the box at the character's talk point when they end.
class TalkPointBehaviour : public PlayActionBehaviour {
protected:
    TalkPoint* Point() const { return Body() ? Body()->InChildren<TalkPoint>() : nullptr; }

    void Finish() override {
        if (UITextShowManager* show = UITextShowManager::Current()) show->CloseTalkBox(Point());
    }
};

class PlayTalkActionBehaviour final : public TalkPointBehaviour {
public:
    static void Describe(Fields<PlayTalkActionBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("talkContext", &PlayTalkActionBehaviour::talkContext).Mark(cell::TextId);
        f("isOpenVirtualCam", &PlayTalkActionBehaviour::isOpenVirtualCam);
        f("isNextContent", &PlayTalkActionBehaviour::isNextContent);
    }

    std::string talkContext;  // a text id
    bool isOpenVirtualCam = false;
    bool isNextContent = false;  // keeps the character kinematic for the next line

private:
    void Begin() override {
        if (auto* kinematic = Action<KinematicAction>()) kinematic->SetIsOn(true);
        UITextShowManager* show = UITextShowManager::Current();
        if (show && Point()) show->OpenTalkBox(ToLocalizeStr(talkContext), *Point(), isOpenVirtualCam);
    }
    void Finish() override {
        if (auto* kinematic = isNextContent ? nullptr : Action<KinematicAction>()) kinematic->SetIsOn(false);
        TalkPointBehaviour::Finish();
    }
};
REGISTER(PlayTalkActionBehaviour);

// Pauses the timeline for a choice. A receiver shows the choices, and their callbacks resume the timeline.
class SelectTalkActionBehaviour final : public TalkPointBehaviour {
    void Begin() override { director->Pause(); }
};
REGISTER(SelectTalkActionBehaviour);

}  // namespace tallivar
