// Effects that are played by clips.
#pragma once

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class AnimationController;
class Visual;

// Plays the first clip of its controller. It ends when the clip has an event "ReleaseOver", or from outside.
class AnimationFX : public FXBase {
public:
    // Without one, the first at or below it.
    Ref<AnimationController> animController;

    bool EndsByItself() const override;
    void ControlSpeed(float speed) override;
    void SetTimeScale(std::optional<float> scale, int priority) override;
    void ResetFX() override;

    void OnCreated() override;
    static void Describe(Fields<AnimationFX>& f);
};

// A shield that lights up on the side where it is hit. Its visual has the shader "rim".
class ExtraHPHitFX : public AnimationFX {
public:
    Ref<Visual> artRenderer;

    // Where the attacker stands, in the effect's own space.
    void SetRimTarPos(Vec3 localPosition);

    static void Describe(Fields<ExtraHPHitFX>& f);
};

}  // namespace tallivar
