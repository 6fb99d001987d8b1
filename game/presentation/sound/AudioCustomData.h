#pragma once

#include "engine/core/scene/Component.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

// The position of a sound: none, a fixed place in the world, or that of a moving object.
struct AudioCustomData {
    // If false, the sound has no position.
    bool needCustom = false;
    // The position of the object when the sound starts, or its current position at any time.
    bool setPos = false;
    bool needFollow = false;
    // Full volume up to the first distance, silence from the second
    float minDis = 0;
    float maxDis = 0;
    // The track that this was last applied to.
    SoundTrack track;

    // Applies the settings to a track that has just started.
    void SetCustomData(const SoundTrack& begun, const Component* parent);
    // Keeps the sound at its current position from now on.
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
