#include "engine/audio/SoundChannel.h"

#include <AL/al.h>

#include <algorithm>
#include <cmath>

namespace tallivar {
namespace {

// The queue is filled over several frames, so that no single frame has to decode all of it.
constexpr int piecesInOneFeed = 4;
// OpenAL changes a volume gradually, but a real device only takes it over with its next period.
constexpr int framesToFade = 4;

void Fill(ALuint buffer, const Sound& sound, std::span<const std::int16_t> samples) {
    const ALenum format = sound.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
    alBufferData(buffer, format, samples.data(), static_cast<ALsizei>(samples.size_bytes()), sound.Rate());
}

ALint Ask(ALuint source, ALenum what) {
    ALint answer = 0;
    alGetSourcei(source, what, &answer);
    return answer;
}

}  // namespace

SoundChannel::SoundChannel() {
    alGenSources(1, &source_);
    alGenBuffers(pieces, buffers_.data());
}

SoundChannel::~SoundChannel() {
    Clear();
    alDeleteSources(1, &source_);
    alDeleteBuffers(pieces, buffers_.data());
}

void SoundChannel::Begin(const Sounding& sounding) {
    Clear();
    stretch_ = sounding.stretch;
    loops_ = sounding.loop;
    const std::int64_t frame = std::llround(sounding.time * sounding.sound->Rate());
    if (sounding.sound->IsStreamed()) {
        BeginStream(sounding.sound, frame);
    } else {
        BeginWhole(*sounding.sound, frame);
    }
    Follow(sounding);
    alSourcePlay(source_);
}

void SoundChannel::BeginWhole(Sound& sound, std::int64_t frame) {
    if (!sound.Load()) return;
    // Each channel copies the samples. That takes microseconds and makes sounds independent of the device.
    const std::span<const std::int16_t> samples = sound.DecodedSamples();
    Fill(buffers_[0], sound, samples);
    alSourcei(source_, AL_BUFFER, static_cast<ALint>(buffers_[0]));
    alSourcei(source_, AL_SAMPLE_OFFSET, static_cast<ALint>(std::min<std::int64_t>(frame, std::ssize(samples) / sound.Channels() - 1)));
}

void SoundChannel::BeginStream(const AssetRef<Sound>& sound, std::int64_t frame) {
    streamed_ = sound;
    decoder_.emplace(sound->File());
    decoder_->Seek(frame);
    Feed();
}

void SoundChannel::Follow(const Sounding& sounding) {
    loops_ = sounding.loop;
    ends_ = sounding.ends;

    const bool placed = sounding.inWorld && sounding.sound->Channels() == 1;
    // OpenAL doesn't fade unless the farthest distance is greater than the nearest.
    const float nearest = std::max(sounding.nearest, 0.f), farthest = std::max(sounding.farthest, nearest + 0.01f);
    const Vec3 position = placed ? ToOpenAL(sounding.position) : Vec3();
    const Setting setting{sounding.gain, sounding.pitch, loops_ && !decoder_, placed, position, nearest, farthest};
    // Skipped if nothing has changed, because each call locks OpenAL and recalculates the source's mix.
    if (setting != setting_) Apply(setting);
}

void SoundChannel::Apply(const Setting& setting) {
    setting_ = setting;
    alSourcef(source_, AL_GAIN, setting.gain);
    alSourcef(source_, AL_PITCH, setting.pitch);
    alSourcei(source_, AL_LOOPING, setting.repeats);
    alSourcei(source_, AL_SOURCE_RELATIVE, !setting.placed);
    alSource3f(source_, AL_POSITION, setting.position.x, setting.position.y, setting.position.z);
    alSourcef(source_, AL_REFERENCE_DISTANCE, setting.nearest);
    alSourcef(source_, AL_MAX_DISTANCE, setting.farthest);
}

void SoundChannel::Feed() {
    if (!decoder_) return;
    if (const ALint played = Ask(source_, AL_BUFFERS_PROCESSED); played > 0) {
        std::array<ALuint, pieces> unqueued;
        alSourceUnqueueBuffers(source_, played, unqueued.data());
        queued_ -= played;
    }
    for (int fed = 0; fed < piecesInOneFeed && queued_ < pieces && QueuePiece();) ++fed;
}

bool SoundChannel::QueuePiece() {
    std::array<std::int16_t, 2 * framesInPiece> memory;
    const std::span<std::int16_t> room(memory.data(), framesInPiece * decoder_->Channels());
    std::size_t filled = decoder_->Read(room).size();
    if (filled < room.size() && loops_) {
        decoder_->Seek(0);
        filled += decoder_->Read(room.subspan(filled)).size();
    }
    if (filled == 0) return false;

    Fill(buffers_[nextBuffer_], *streamed_, room.first(filled));
    alSourceQueueBuffers(source_, 1, &buffers_[nextBuffer_]);
    nextBuffer_ = (nextBuffer_ + 1) % pieces;
    ++queued_;
    return true;
}

bool SoundChannel::HasRunDry() const { return decoder_ && Ask(source_, AL_SOURCE_STATE) == AL_STOPPED; }

void SoundChannel::Release() {
    stretch_ = 0;
    if (ends_ && !decoder_) return;
    alSourcef(source_, AL_GAIN, 0);
    fadingFrames_ = framesToFade;
}

void SoundChannel::Rest() {
    if (fadingFrames_ > 0 && --fadingFrames_ == 0) Clear();
}

void SoundChannel::Clear() {
    alSourceStop(source_);
    alSourceRewind(source_);
    alSourcei(source_, AL_BUFFER, AL_NONE);
    alSourcei(source_, AL_LOOPING, AL_FALSE);
    // Music uses all channels in turn. Keeping the samples in each of their buffers would add up to many megabytes.
    if (decoder_) {
        for (const ALuint buffer : buffers_) alBufferData(buffer, AL_FORMAT_MONO16, nullptr, 0, streamed_->Rate());
    }
    setting_.reset();
    fadingFrames_ = 0;
    decoder_.reset();
    streamed_ = nullptr;
    queued_ = 0;
}

}  // namespace tallivar
