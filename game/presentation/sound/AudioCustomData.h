#pragma once

#include "engine/core/scene/Component.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

// Where a sound is heard from: from nowhere in particular, from a place in the world, or from something that moves.
struct AudioCustomData {
    // In the world, at all.
    bool needCustom = false;
    // From where its maker stands as it begins; or from wherever its maker goes.
    bool setPos = false;
    bool needFollow = false;
    // In full up to the first, and gone at the second
    float minDis = 0;
    float maxDis = 0;
    // The last one that this was applied to.
    SoundTrack track;

    // Applies all that to a track that has just begun.
    void SetCustomData(const SoundTrack& begun, const Component* parent);
    // The sound stays where it is from now on.
    void ReleasePool() const;

    static void Describe(Fields<AudioCustomData>& f);
};

// Carries a voice along with the object that makes its sound.
class AudioTrackFollower : public Component {
public:
    void Bind(const SceneObject* target);
    void Clear() { Bind(nullptr); }

    void OnLate() override { Bind(target_.Get()); }

private:
    Ref<const SceneObject> target_;
};

}  // namespace tallivar
