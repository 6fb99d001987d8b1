#pragma once

#include <cstdint>
#include <functional>

#include "engine/audio/Sound.h"
#include "engine/core/Ref.h"
#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

class PooledVoice;
class Voice;

// The loan of one of a channel's voices, as a value that can be kept for ever. Once the voice has gone back to its pool this is false and
// does nothing, so a late `Stop` can't cut a stranger. A track need not sound: ask `IsPlaying`.
class SoundTrack {
public:
    // Each carries the track. "COMPLETE" comes only for a play that asked for it; `Stop` posts "STOP" and then drops all listeners
    static constexpr EventKey<SoundTrack> START{"START"};
    static constexpr EventKey<SoundTrack> STOP{"STOP"};
    static constexpr EventKey<SoundTrack> COMPLETE{"COMPLETE"};

    SoundTrack() = default;

    // How it stands. A paused track isn't playing
    explicit operator bool() const { return Lent() != nullptr; }
    bool IsDestroy() const { return !Lent(); }
    bool IsPlaying() const;
    Voice* GetVoice() const;
    AssetRef<Sound> Clip() const;
    bool operator==(const SoundTrack&) const = default;

    // Playing. Without a clip nothing happens; a negative volume keeps the one it has
    void Play(AssetRef<Sound> clip, float volume = 1, bool loop = false, float pitch = 1, bool completeEvent = false) const;
    void Replay(float volume = -1, bool loop = false, float pitch = 1, bool completeEvent = false) const;
    void PlayOneShot(AssetRef<Sound> clip, float volume = 1) const;
    void Stop() const;
    void Pause() const;
    void UnPause() const;
    void Mute(bool muted) const;

    // Heard is its own volume, times the channel's, times the fade
    float Volume() const;
    void SetVolume(float volume) const;

    // Fades run in real time; without a duration they end inside the call. A new fade or play drops the callback of the old one
    void FadeOut(float duration, std::function<void()> finished = {}) const { FadeTo(duration, 0, std::move(finished)); }
    void FadeIn(float duration, std::function<void()> finished = {}) const;
    void FadeTo(float duration, float volume, std::function<void()> finished = {}) const;

    // Listening, as on an `EventCenter`. Listeners end with the loan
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
