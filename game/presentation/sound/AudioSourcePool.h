#pragma once

#include <cstdint>

#include "engine/audio/Voice.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/pools/TemplatePool.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

// A voice from a channel's pool, which a `SoundTrack` refers to.
class PooledVoice : public Voice {
public:
    SoundTrack Track() { return SoundTrack(*this); }
    void SetChannelVolume(float volume);
    // Posts "COMPLETE" if the sound has ended and the event was requested when it started.
    void TellIfComplete();

    void OnCreated() override { WatchForEnd(false); }
    void OnFrame() override { TellIfComplete(); }

private:
    friend SoundTrack;
    friend class AudioSourcePool;

    void SetOwnVolume(float volume);
    void WatchForEnd(bool watch);
    void Post(const EventKey<SoundTrack>& key);
    void StopAndTell();
    void EndLoan();

    std::uint64_t loan_ = 1;
    float ownVolume_ = 1, channelVolume_ = 1;
    bool watched_ = false, tellingOfStop_ = false;
    EventDispatcher events_;
};

// The voices of a channel. New ones are created as needed.
class AudioSourcePool : public TemplatePool<Ref<PooledVoice>> {
public:
    // Creates a pool whose voices are children of `parent`. For music, `unloadAudioDataOnDespawn` is set: its files are unloaded as soon as
    // no voice uses them.
    AudioSourcePool(SceneObject& parent, bool unloadAudioDataOnDespawn) : parent_(parent), unloads_(unloadAudioDataOnDespawn) {}

private:
    Ref<PooledVoice> CreateInstance() override;
    void DestroyInstance(const Ref<PooledVoice>& voice) override;
    void OnObjectSpawned(const Ref<PooledVoice>& voice) override;
    void OnObjectDeSpawned(const Ref<PooledVoice>& voice) override;
    void CleanAudioSource(PooledVoice& voice, bool unload);

    Ref<SceneObject> parent_;
    bool unloads_;
};

}  // namespace tallivar
