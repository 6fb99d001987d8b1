// Effects that animate the values of a shader. Their position and scale are relative to their parent, and they ignore rotations.
#pragma once

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class MaterialDo;
class ShaderWaveController;
class Visual;

class ShaderFXBase : public FXBase {
public:
    // Whether the material is also prepared on creation, not only in `Release`. This resets its values, and gives the wave in which the
    // shader lets the effect sway a random phase.
    bool initSetPos = false;

    void FireOver() { ReleaseOver(); }

    void OnCreated() override;
    static void Describe(Fields<ShaderFXBase>& f);

protected:
    virtual Visual* Renderer() const = 0;
    void OnRelease(const Request& request) override;

private:
    void ResetMaterial();
};

// An effect that ends together with a tween of its material.
class MaterialDOFX : public ShaderFXBase {
public:
    Ref<MaterialDo> maDo;

    bool EndsByItself() const override;
    void ControlSpeed(float speed) override;

    static void Describe(Fields<MaterialDOFX>& f);

private:
    Visual* Renderer() const override;
    void OnRelease(const Request& request) override;
    void OnReleaseOver() override;
};

// An effect that ends when its `waveController` has faded out the wave.
class WaveFX : public ShaderFXBase {
public:
    Ref<ShaderWaveController> waveController;

    static void Describe(Fields<WaveFX>& f);

private:
    Visual* Renderer() const override;
    void OnRelease(const Request& request) override;
    void OnReleaseOver() override;
};

}  // namespace tallivar
