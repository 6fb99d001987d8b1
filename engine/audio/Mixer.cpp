/*
 * Keeps sound running once a frame. PlayFrame advances the fades and sounds of the voices into a
 * shared list, announces those that begin, looks after the device and hands it the list. Speakers
 * are preferred, and a loopback device takes over without them. Changing devices means dropping
 * the current one, after which OpenDevice chooses again.
 */
#include "engine/audio/Mixer.h"

#include "engine/audio/SoundDevice.h"
#include "engine/audio/Voice.h"
#include "engine/core/Log.h"
#include "engine/core/SoundListener.h"
#include "engine/core/System.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

// After a device has disappeared, the system may need some time to provide another one.
constexpr double secondsBetweenTries = 3;

}  // namespace

FILL_PLACE(Sound, [] {
    if (Mixer* mixer = TheIfAny<Mixer>()) mixer->PlayFrame(Time::UnscaledDelta());
});

Mixer::Mixer() { The<System>().onPaused.Add(this, &Mixer::OnPaused); }

// Defined here because the header knows SoundDevice only as a declaration, and unique_ptr needs
// the full class to delete it.
Mixer::~Mixer() = default;

void Mixer::Join(Voice& voice) { voices_.emplace_back(voice); }

void Mixer::PlayFrame(double seconds) {
    AdvanceVoices(seconds);
    for (const Sounding& sounding : heard_) {
        if (sounding.begins) onBegun.Raise(sounding);
    }
    TendDevice(seconds);
    if (!device_) return;
    device_->Present(heard_, The<SoundListener>());
    fellBehind_ = device_->IsLoopback() && onMixed.Empty();
    if (device_->IsLoopback() && !fellBehind_) device_->Mix(seconds, [&](std::span<const float> samples) { onMixed.Raise(samples); });
}

void Mixer::AdvanceVoices(double seconds) {
    // The callback of a fade may start anything, so the fades are updated first, and by index.
    for (std::size_t i = 0, count = voices_.size(); i < count; ++i) {
        // The count is taken beforehand, so a voice that a callback adds gets its first fade step
        // in the next frame, though its sounds are advanced below.
        if (Voice* voice = voices_[i].Get()) voice->AdvanceFade(seconds);
    }
    heard_.clear();
    for (const Ref<Voice>& voice : voices_) {
        if (!voice) continue;
        voice->AdvanceSounds(seconds, heard_);
        voice->inMixer_ = voice->IsPlaying() || voice->IsFading();
    }
    std::erase_if(voices_, [](const Ref<Voice>& voice) { return !voice || !voice->inMixer_; });
}

void Mixer::TendDevice(double seconds) {
    if (device_ && !device_->IsConnected()) DropDevice();
    if (fellBehind_ && !onMixed.Empty()) DropDevice();
    if (device_ && device_->IsLoopback() && hadSpeakers_) {
        secondsWithoutSpeakers_ += seconds;
        // Dropping the loopback device makes OpenDevice try the speakers again. With frames of
        // half a second, the total passes 3 in the seventh.
        if (secondsWithoutSpeakers_ > secondsBetweenTries) DropDevice();
    }
    if (!device_) OpenDevice();
}

void Mixer::DropDevice() { device_.reset(); }

void Mixer::OpenDevice() {
    if (!The<System>().IsSimulated()) device_ = SoundDevice::Open(SoundDevice::Kind::Speakers);
    if (device_) hadSpeakers_ = true;
    if (!device_) device_ = SoundDevice::Open(SoundDevice::Kind::Loopback);
    if (!device_) Log::ErrorOnce("There is no sound device, not even a loopback one.");
    secondsWithoutSpeakers_ = 0;
}

void Mixer::OnPaused(bool paused) {
    if (device_) device_->SetPaused(paused);
}

}  // namespace tallivar
