#pragma once

#include "game/battle/hit/feedback/SourceExtra.h"

namespace tallivar {

struct BeHurtInfo;

// The feedback of a damage component, at or below its object. Frames are 1/64 s long.
class DamageExtra final : public SourceExtra {
public:
    static void Describe(Fields<DamageExtra>& f);

    // Hit-stop of a target that flinches, and of the attacker. Projectiles don't stop their attacker.
    int frozenFrames = 0, selfFrozenFrames = 0;

    // Camera shake and additional sound of a critical hit
    float critImpulse = 0;
    std::string critAudioId = "HitCritical";

    // Without `withContact` no effects and sounds are played, because the body has just shown others.
    void ShowHit(const BeHurtInfo& info, bool withContact);
};

}  // namespace tallivar
