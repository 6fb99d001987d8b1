/*
 * Checks a sound file, keeps its bytes and decodes short sounds on demand. Load moves the state
 * from Unloaded to Loaded or Failed; a failed sound stays so, and further calls return false
 * without decoding again.
 */
#include "engine/audio/Sound.h"

#include "engine/assets/AssetKind.h"
#include "engine/audio/OggDecoder.h"
#include "engine/core/Log.h"

namespace tallivar {

REGISTER_ASSET(Sound, .folder = "sounds", .endings = {".ogg"});

void Sound::Read(const AssetFile& file, std::string bytes) { SetFile(std::move(bytes)); }

void Sound::SetFile(std::string bytes) {
    // Throws before any member changes, so a faulty file leaves the sound as it was.
    const OggDecoder decoder(bytes);
    frames_ = decoder.Frames();
    channels_ = decoder.Channels();
    rate_ = decoder.Rate();
    file_ = std::move(bytes);
}

bool Sound::Load() {
    if (state_ != State::Unloaded) return state_ == State::Loaded;
    if (frames_ > 0 && !IsStreamed()) {
        samples_.resize(frames_ * channels_);
        samples_.resize(OggDecoder(file_).Read(samples_).size());
    }
    state_ = IsStreamed() || !samples_.empty() ? State::Loaded : State::Failed;
    if (state_ == State::Failed) Log::Error("The sound {0} has no samples.", Name());
    return state_ == State::Loaded;
}

void Sound::Unload() {
    // Assigning an empty vector releases the memory, which clear() would keep.
    samples_ = std::vector<std::int16_t>();
    if (state_ == State::Loaded) state_ = State::Unloaded;
}

}  // namespace tallivar
