/*
 * Keeps the positions of a voice's sounds and reports them to the mixer as soundings. Starting a
 * sound or a fade joins the mixer, which then calls AdvanceFade and AdvanceSounds. Each start,
 * pause or jump sets a playback's stretch to 0, and the next Advance fetches a new number, by
 * which the device recognises a new beginning. Separately, play_ numbers the calls of Play, so
 * that old handles expire.
 */
#include "engine/audio/Voice.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/audio/Mixer.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"

namespace tallivar {

Playing::Playing(Voice& voice, std::uint64_t number) : voice_(voice), number_(number) {}

// Stop and the sound's end set play_ to 0, and another Play gives it a new number. In each case
// the numbers no longer match.
Voice* Playing::GetVoice() const { return voice_ && voice_->play_ == number_ ? voice_.Get() : nullptr; }

void Playing::Stop() const {
    if (Voice* voice = GetVoice()) voice->Stop();
}

void Playing::Pause() const {
    if (Voice* voice = GetVoice()) voice->Pause();
}

void Playing::Resume() const {
    if (Voice* voice = GetVoice()) voice->Resume();
}

void Voice::Describe(Fields<Voice>& f) {
    f("sound", &Voice::GetSound, &Voice::SetSound);
    f("volume", &Voice::volume);
    f("pitch", &Voice::pitch);
    f("loop", &Voice::loop);
    f("muted", &Voice::muted);
    f("inWorld", &Voice::inWorld);
    f("nearest", &Voice::nearest);
    f("farthest", &Voice::farthest);
    f.Operation("Play", &Voice::Play);
    f.Operation("Stop", &Voice::Stop);
}
REGISTER(Voice);

void Voice::SetSound(AssetRef<Sound> sound) {
    // Must come first: it invalidates the handles and resets the position, which might lie beyond
    // the end of the new sound.
    Stop();
    main_.sound = std::move(sound);
}

// Doesn't use IsActiveAndEnabled, because another component may start a sound from its hook before this voice's own hook has run.
bool Voice::CanSound() const { return Enabled() && GetObject().IsActive(); }

Playing Voice::Play() {
    if (!CanSound() || !main_.sound || !main_.sound->Load()) return {};
    // Only a sound that is running starts over. After SetTime(3) on a stopped voice, the first
    // Play begins at 3 s and a second one at 0. A paused sound keeps its position as well.
    if (play_ != 0 && !paused_) main_.time = 0;
    main_.stretch = 0;
    play_ = ++playCount_;
    paused_ = false;
    fade_ = {};
    JoinMixer();
    return {*this, play_};
}

void Voice::PlayOnce(AssetRef<Sound> sound, float share) {
    if (!CanSound() || !sound || !sound->Load()) return;
    if (!IsUnderWay()) fade_ = {};  // it belonged to the previous sound
    extras_.push_back({.sound = std::move(sound), .share = share});
    JoinMixer();
}

void Voice::Stop() {
    play_ = 0;
    paused_ = false;
    main_.time = 0;
    extras_.clear();
    fade_ = {};
}

void Voice::Pause() {
    if (!IsUnderWay()) return;
    paused_ = true;
    // A paused voice reports nothing, so its channels are released. Without new numbers, sounds
    // that don't loop wouldn't count as beginning after Resume and would get no channel.
    main_.stretch = 0;
    for (Playback& extra : extras_) extra.stretch = 0;
}

void Voice::Resume() {
    if (std::exchange(paused_, false)) JoinMixer();
}

void Voice::SetTime(float seconds) {
    main_.time = std::clamp<double>(seconds, 0, main_.sound ? main_.sound->Length() : 0);
    main_.stretch = 0;
}

void Voice::Fade(float to, float seconds, std::function<void()> done) {
    // Starts from the factor reached so far, so a fade that replaces another doesn't jump. The
    // previous callback is discarded without being called.
    fade_ = {.factor = fade_.factor, .from = fade_.factor, .to = to, .seconds = seconds, .done = std::move(done)};
    if (IsFading()) {
        JoinMixer();
    } else {
        // Without a duration the callback already runs inside this call.
        EndFade();
    }
}

void Voice::EndFade() {
    // The callback may start another fade or sound. So the state is reset before the call, and the
    // function is moved to a local variable that such a change can't destroy.
    const std::function<void()> done = std::move(fade_.done);
    fade_ = {.factor = fade_.to};
    if (done) Guarded("The end of a fade", done);
}

float Voice::HeardVolume() const { return muted ? 0 : Clamp01(volume * fade_.factor); }

void Voice::JoinMixer() {
    if (!std::exchange(inMixer_, true)) The<Mixer>().Join(*this);
}

// A fade continues during a pause and after the sound's end, because its callback would otherwise never be called.
void Voice::AdvanceFade(double seconds) {
    if (!IsFading()) return;
    fade_.elapsed += seconds;
    fade_.factor = Lerp(fade_.from, fade_.to, static_cast<float>(fade_.elapsed / fade_.seconds));
    // The tolerance absorbs rounding errors in the sum of frame times, which could delay the end
    // by a frame. EndFade then sets the exact target.
    if (fade_.elapsed >= fade_.seconds - Time::tolerance) EndFade();
}

void Voice::AdvanceSounds(double seconds, std::vector<Sounding>& heard) {
    if (paused_) return;
    if (play_ != 0 && !Advance(main_, loop, seconds, heard)) play_ = 0;
    for (Playback& extra : extras_) {
        // Finished sounds are only marked here and erased after the loop, because erasing would
        // disturb the iteration.
        if (!Advance(extra, false, seconds, heard)) extra.sound = nullptr;
    }
    std::erase_if(extras_, [](const Playback& extra) { return !extra.sound; });
}

// Returns whether the sound continues after this frame.
bool Voice::Advance(Playback& playback, bool loops, double seconds, std::vector<Sounding>& heard) {
    // A negative pitch counts as 0: the sound stands still instead of running backwards.
    const float speed = std::max(pitch, 0.f);
    const double length = playback.sound->Length();
    const double reached = playback.time + seconds * speed;
    const bool ends = !loops && reached >= length - Time::tolerance;
    const bool begins = playback.stretch == 0;
    if (begins) playback.stretch = The<Mixer>().NewStretch();

    // Reports the position at the start of the frame, before it is advanced. A sound is therefore
    // still reported in the frame in which it ends.
    heard.push_back({.stretch = playback.stretch,
                     .begins = begins,
                     .ends = ends,
                     .sound = playback.sound,
                     .time = playback.time,
                     .gain = Clamp01(HeardVolume() * playback.share),
                     .pitch = speed,
                     .loop = loops,
                     .inWorld = inWorld,
                     .position = inWorld ? GetObject().Position() : Vec3(),
                     .nearest = nearest,
                     .farthest = farthest});
    // A loop keeps what exceeds its length: with 2 s, 2.1 becomes 0.1. A finished sound returns to
    // 0, ready for the next Play.
    playback.time = ends ? 0 : std::fmod(reached, length);
    return !ends;
}

}  // namespace tallivar
