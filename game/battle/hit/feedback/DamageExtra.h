#pragma once

#include "game/battle/hit/feedback/SourceExtra.h"

namespace tallivar {

struct BeHurtInfo;

// What is seen and heard when an attack hits. The component is at or below the object of the attack's `DamageBattleComponent`.
class DamageExtra final : public SourceExtra {
public:
    static void Describe(Fields<DamageExtra>& f);

    // Duration of the hit-stop for a target that flinches, and for the attacker, in 1/64 s. Projectiles don't stop their attacker
    int frozenFrames = 0, selfFrozenFrames = 0;

    // The strength of the camera shake for a critical hit, and its additional sound
    float critImpulse = 0;
    std::string critAudioId = "HitCritical";

    // Shows a hit. If `withContact` is false, it only shakes the camera and applies the hit-stop, because the body has just shown the
    // effects of another hit.
    void ShowHit(const BeHurtInfo& info, bool withContact);
};

}  // namespace tallivar
