// Effects that are animated by clips.
#pragma once

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class AnimationController;
class Visual;

// An effect that plays the first clip of its `AnimationController`. It ends when the clip raises its event "ReleaseOver", or when other
// code ends it.
class AnimationFX : public FXBase {
public:
    // The controller that plays the clip. If none is set, the first one at or below this object is used.
    Ref<AnimationController> animController;

    bool EndsByItself() const override;
    void ControlSpeed(float speed) override;
    void SetTimeScale(std::optional<float> scale, int priority) override;
    void ResetFX() override;

    void OnCreated() override;
    static void Describe(Fields<AnimationFX>& f);
};

// The effect of a hit on a shield, which lights up on the side where it was hit. Its visual uses the shader "rim".
class ExtraHPHitFX : public AnimationFX {
public:
    Ref<Visual> artRenderer;

    // Sets where the attacker is, relative to the effect. The shield that the effect shows lights up on that side.
    void SetRimTarPos(Vec3 localPosition);

    static void Describe(Fields<ExtraHPHitFX>& f);
};

}  // namespace tallivar
