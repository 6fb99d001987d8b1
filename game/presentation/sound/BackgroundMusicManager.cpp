/*
 * Keeps a stack of pieces and lets the music channel's default track follow its top. `Play` and
 * `Stop` change the stack at once, then `ChangeTo` stores how the new piece should enter and fades
 * out the old one. `BeginTop` runs after the fade and looks at the stack again, so what starts is
 * the piece on top by then, not necessarily the one requested.
 */
#include "game/presentation/sound/BackgroundMusicManager.h"

#include <algorithm>
#include <utility>

#include "engine/audio/Voice.h"
#include "game/Framework/boot/Visitor.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/AudioSystemSetting.h"

namespace tallivar {
namespace {

// Below this volume a piece isn't faded out.
constexpr float audible = 0.1f;

}  // namespace

void BackgroundMusicManager::Play(std::string_view audioId, float fadeOut, float fadeIn, std::optional<float> volume, bool loop) {
    if (audioId.empty() || audioId == Top()) return;
    audioClipIds_.emplace_back(audioId);
    ChangeTo({std::string(Top()), fadeIn, volume, loop}, fadeOut);
}

void BackgroundMusicManager::Stop(std::string_view audioId, float fadeOut, float fadeIn, std::optional<float> volume, bool loop) {
    const int index = FindAudioClipIdIndex(audioId);
    if (index < 0) return;
    // Otherwise a change is in progress and will use the new top, or the track is playing something else.
    const bool topSounds = Top() == Sounding() || Top() == Silence;
    // Nobody hears a piece below the top, so the top plays on undisturbed.
    const bool isTop = index + 1 == std::ssize(audioClipIds_);
    // Both flags are worked out before this, because erasing changes the top and the size. With a
    // room's piece and a skill's piece above it, stopping the skill finds index 1 of 2, so it is
    // the top and the room's piece returns.
    audioClipIds_.erase(audioClipIds_.begin() + index);
    if (isTop && topSounds) ChangeTo({std::string(Top()), fadeIn, volume, loop}, fadeOut);
}

void BackgroundMusicManager::PlayInPlace(std::string_view audioId, float fadeOut, float fadeIn) {
    if (audioId.empty() || audioId == Top()) return;
    // Stores the new place and removes the old one in one step. At first `placeId_` is empty,
    // which matches nothing, since `Play` never adds an empty id.
    std::erase(audioClipIds_, std::exchange(placeId_, std::string(audioId)));
    Play(audioId, fadeOut, fadeIn);
}

int BackgroundMusicManager::FindAudioClipIdIndex(std::string_view audioId) const {
    const auto found = std::ranges::find(audioClipIds_, audioId);
    return found == audioClipIds_.end() ? -1 : static_cast<int>(found - audioClipIds_.begin());
}

std::string_view BackgroundMusicManager::Sounding() const { return track_ && track_.Clip() == take_ ? std::string_view(soundingId_) : ""; }

void BackgroundMusicManager::ChangeTo(Entrance entrance, float fadeOut) {
    if (!Visitor::Audio()) return;
    entrance_ = std::move(entrance);
    const SoundTrack track = Visitor::Audio()->Music().DefaultBgmTrack();
    const bool isHeard = track.IsPlaying() && track.GetVoice()->HeardVolume() > audible;
    // If hardly anything can be heard, the fade takes 0 seconds, so the new piece doesn't wait for
    // a silent one.
    track.FadeOut(isHeard ? fadeOut : 0, [this] { BeginTop(); });
}

void BackgroundMusicManager::BeginTop() {
    if (audioClipIds_.empty() || Top() == Silence) {
        // The last piece has faded out. If it is requested again, it starts from the beginning.
        soundingId_.clear();
        return;
    }
    // The stack may have changed during the fade. If a skill's piece is requested and stopped
    // again before it starts, `entrance_` still describes it. The piece below then keeps the
    // fade-in but not the skill's volume or loop setting.
    if (entrance_.audioId != Top()) entrance_ = {std::string(Top()), entrance_.fadeIn};

    AudioSystem& audio = *Visitor::Audio();
    const SoundTrack track = audio.Music().DefaultBgmTrack();
    const AudioParam* row = audio.RawGetter().GetAudioParam(Top());
    const float volume = entrance_.volume.value_or(row ? row->volumeFactor : 1);
    // A piece that is still playing goes on from its current position and only takes the new
    // volume and loop setting.
    if (Top() == Sounding() && track.IsPlaying()) {
        track.SetVolume(volume);
        track.GetVoice()->loop = entrance_.loop;
    } else if (const AssetRef<Sound> take = audio.RawGetter().GetClipByAudioId(Top())) {
        track.Play(take, volume, entrance_.loop);
        soundingId_ = Top();
        track_ = track;
        take_ = take;
    }
    track.FadeIn(entrance_.fadeIn);
}

}  // namespace tallivar
