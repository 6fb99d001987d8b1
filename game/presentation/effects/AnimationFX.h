// Effects that consist of clips.
#pragma once

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class AnimationController;
class Visual;

// Plays the first clip of its controller. It ends at the clip's event "ReleaseOver", or when other code ends it.
class AnimationFX : public FXBase {
public:
    // The default is the first one at or below this object.
    Ref<AnimationController> animController;

    bool EndsByItself() const override;
    void ControlSpeed(float speed) override;
    void SetTimeScale(std::optional<float> scale, int priority) override;
    void ResetFX() override;

    void OnCreated() override;
    static void Describe(Fields<AnimationFX>& f);
};

// A shield that lights up on the side where it is hit. Its visual uses the shader "rim".
class ExtraHPHitFX : public AnimationFX {
public:
    Ref<Visual> artRenderer;

    // The attacker's position in the effect's own space.
    void SetRimTarPos(Vec3 localPosition);

    static void Describe(Fields<ExtraHPHitFX>& f);
};

}  // namespace tallivar
