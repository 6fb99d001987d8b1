#pragma once

#include "engine/core/scene/Component.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

// Where a sound comes from: nowhere in particular, a fixed place in the world, or a moving object.
struct AudioCustomData {
    // Whether the sound comes from a place in the world. If not, the settings below are ignored.
    bool needCustom = false;
    // `setPos` puts the sound where the object is when it starts. With `needFollow` it then moves with the object.
    bool setPos = false;
    bool needFollow = false;
    // The sound has its full volume up to a distance of `minDis` metres from the camera, and is silent from `maxDis` metres. Without other
    // values it is as loud wherever it is in the picture
    float minDis = 50;
    float maxDis = 100;
    // The track that these settings were last applied to.
    SoundTrack track;

    // Applies the settings to a track that has just started. The sound comes from the object of `parent`.
    void SetCustomData(const SoundTrack& begun, const Component* parent);
    // Stops moving the sound with its object. It stays at its current position.
    void ReleasePool() const;

    static void Describe(Fields<AudioCustomData>& f);
};

// Moves a voice with the object that makes its sound.
class AudioTrackFollower : public Component {
public:
    void Bind(const SceneObject* target);
    void Clear() { Bind(nullptr); }

    void OnLate() override { Bind(target_.Get()); }

private:
    Ref<const SceneObject> target_;
};

}  // namespace tallivar
