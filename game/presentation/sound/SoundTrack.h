#pragma once

#include <cstdint>
#include <functional>

#include "engine/audio/Sound.h"
#include "engine/core/Ref.h"
#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

class PooledVoice;
class Voice;

// A handle to a voice of a channel. Once the voice is back in its pool, the handle is false and does nothing, so a late `Stop` can't end
// another sound. A valid handle may be silent: ask `IsPlaying`.
class SoundTrack {
public:
    // Events of a track, which they pass as their argument. "COMPLETE" is only posted if it was requested when the sound started. `Stop`
    // posts "STOP" and then removes all listeners
    static constexpr EventKey<SoundTrack> START{"START"};
    static constexpr EventKey<SoundTrack> STOP{"STOP"};
    static constexpr EventKey<SoundTrack> COMPLETE{"COMPLETE"};

    SoundTrack() = default;

    // Whether the handle still has a voice, and what that is doing. A paused track doesn't count as playing
    explicit operator bool() const { return Lent() != nullptr; }
    bool IsDestroy() const { return !Lent(); }
    bool IsPlaying() const;
    Voice* GetVoice() const;
    AssetRef<Sound> Clip() const;
    bool operator==(const SoundTrack&) const = default;

    // Control the sound. Without a clip, playing does nothing. A negative volume keeps the current one
    void Play(AssetRef<Sound> clip, float volume = 1, bool loop = false, float pitch = 1, bool completeEvent = false) const;
    void Replay(float volume = -1, bool loop = false, float pitch = 1, bool completeEvent = false) const;
    void PlayOneShot(AssetRef<Sound> clip, float volume = 1) const;
    void Stop() const;
    void Pause() const;
    void UnPause() const;
    void Mute(bool muted) const;

    // The track's own volume. What is heard is this, multiplied by the channel's volume and the fade
    float Volume() const;
    void SetVolume(float volume) const;

    // Fades run in real time. Without a duration they take effect at once. A new fade or sound drops the callback of the previous one
    void FadeOut(float duration, std::function<void()> finished = {}) const { FadeTo(duration, 0, std::move(finished)); }
    void FadeIn(float duration, std::function<void()> finished = {}) const;
    void FadeTo(float duration, float volume, std::function<void()> finished = {}) const;

    // Add and remove listeners to the events above. They are removed when the voice returns to its pool
    template <class... Listener>
    void AddListener(const EventKey<SoundTrack>& key, Listener&&... listener) const {
        if (EventDispatcher* events = Events()) events->AddListener(key, std::forward<Listener>(listener)...);
    }
    template <class... Listener>
    void RemoveListener(const EventKey<SoundTrack>& key, const Listener&... listener) const {
        if (EventDispatcher* events = Events()) events->RemoveListener(key, listener...);
    }
    void RemoveListenersOf(const Object* object) const;

private:
    friend PooledVoice;
    friend class SoundManager;

    explicit SoundTrack(PooledVoice& voice);
    PooledVoice* Lent() const;
    EventDispatcher* Events() const;

    Ref<PooledVoice> voice_;
    std::uint64_t loan_ = 0;
};

}  // namespace tallivar
