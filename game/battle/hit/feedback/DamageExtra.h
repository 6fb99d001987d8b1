#pragma once

#include "game/battle/hit/feedback/SourceExtra.h"

namespace tallivar {

struct BeHurtInfo;

// The feedback of a damage component, on its object or below it. Frames are 1/64 s.
class DamageExtra final : public SourceExtra {
public:
    static void Describe(Fields<DamageExtra>& f);

    // The hit-stop of a target that flinches; and that of the attacker, which a projectile never causes
    int frozenFrames = 0, selfFrozenFrames = 0;

    // A crit shakes by this instead, and plays that sound on top
    float critImpulse = 0;
    std::string critAudioId = "HitCritical";

    // Without `withContact` there is no sound and no effect: the body has only just shown one.
    void ShowHit(const BeHurtInfo& info, bool withContact);
};

}  // namespace tallivar
