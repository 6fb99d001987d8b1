// Sounds that play once each time their object is enabled, at a certain progress of the animation on the same object.
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/effects/Particles.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/Marks.h"
#include "game/common/text/Text.h"
#include "game/presentation/sound/AudioCustomData.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/PlayAudio.h"
#include "game/presentation/sound/SoundManager.h"
#include "game/spare/presentation/figures/SkeletonWindows.h"

namespace tallivar {
namespace {

// Counts the time since it was enabled and asks the subclass through `IsDue` in each frame whether
// the moment has come. It then plays the sound once and keeps the track, so that disabling can
// stop it and make the component ready for another run.
class TimedSound : public Component {
public:
    static void Describe(Fields<TimedSound>& f) {
        f("audioId", &TimedSound::audioId).Mark(AudioId);
        f("playAudioTime", &TimedSound::playAudioTime);
        f("isLoop", &TimedSound::isLoop);
        f("customData", &TimedSound::customData);
        f.Operation("ReleasePool", &TimedSound::ReleasePool);
    }

    std::string audioId;
    // A share of the animation's length, not a number of seconds: both subclasses treat 0.5 as
    // halfway.
    float playAudioTime = 0;
    bool isLoop = false;
    AudioCustomData customData;

    void ReleasePool() { customData.ReleasePool(); }

    void OnFrame() override {
        // While warmup suppresses sounds, the clock stands still too, so that time doesn't count
        // towards the start.
        if (hasPlayed_ || PlayAudio::IsWarmupSuppressed(*this)) return;
        time_ += Time::Delta();
        if (!IsDue(time_)) return;
        // Set before the checks below, so a blank id or a missing audio system also uses up this
        // run, and nothing is tried again until the object has been disabled.
        hasPlayed_ = true;
        if (Trimmed(audioId).empty() || !Visitor::Audio()) return;
        track_ = Visitor::Audio()->Sound().Play(audioId, isLoop, {}, nullptr, customData.needCustom && customData.needFollow);
        if (track_) customData.SetCustomData(track_, this);
    }

    void OnDisabled() override {
        hasPlayed_ = false;
        time_ = 0;
        // Empties `track_` while stopping the old track, so the next run doesn't hold on to it.
        // This is also what ends a looping sound.
        std::exchange(track_, {}).Stop();
    }

private:
    virtual bool IsDue(float secondsEnabled) const = 0;

    SoundTrack track_;
    float time_ = 0;
    bool hasPlayed_ = false;
};

class PlayAudioParticleAnimation final : public TimedSound {
    bool IsDue(float secondsEnabled) const override {
        const Particles* particles = Get<Particles>();
        // Particles that last 2 seconds with a `playAudioTime` of 0.25 are due after 0.5 seconds.
        return particles && secondsEnabled >= particles->duration * playAudioTime;
    }
};
REGISTER(PlayAudioParticleAnimation);

class PlayAudioSkeletonAnimation final : public TimedSound {
    bool IsDue(float) const override {
        // Goes by the progress of the skeleton's track instead of the time enabled. Without a
        // track it isn't due, and it is asked again in the next frame.
        const std::optional<TrackProgress> progress = TrackProgress::Beside(*this);
        return progress && progress->share >= playAudioTime;
    }
};
REGISTER(PlayAudioSkeletonAnimation);

}  // namespace
}  // namespace tallivar
