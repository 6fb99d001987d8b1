#pragma once

#include <vector>

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class Particles;

// An effect that consists of the `Particles` at and below its object. It ends when the last of them has stopped.
class ParticleFX : public FXBase {
public:
    // The particle system whose start colour `ControlColor` multiplies. If none is set, it is the first one.
    Ref<Particles> particle;
    // Whether the effect plays each time that it is enabled, without a call of `Release`.
    bool playFxOnEnable = false;

    bool EndsByItself() const override;
    // Multiplies the speed of each particle system; 0 pauses them.
    void ControlSpeed(float speed) override;
    void ControlColor(Colour colour) override;
    void SetTimeScale(std::optional<float> scale, int priority) override;

    void OnCreated() override;
    void OnEnabled() override;
    void Check(std::vector<std::string>& faults) const override;
    static void Describe(Fields<ParticleFX>& f);

private:
    struct Emitter {
        Ref<Particles> particles;
        float initSpeed;
    };

    void OnRelease(const Request& request) override;
    void OnReleaseOver() override;
    void PlayAll();
    void ApplySpeed();
    void EndIfAllStopped();

    std::vector<Emitter> emitters_;
    Colour initColor_;
    float speed_ = 1;
};

}  // namespace tallivar
