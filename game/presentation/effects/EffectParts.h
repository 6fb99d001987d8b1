// Small components for effect templates.
#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class FXBase;

// Copies its parent's local rotation while its effect plays.
class RotationFollwer : public Component {
public:
    bool enable = false;

    void OnFrame() override;
    static void Describe(Fields<RotationFollwer>& f);
};

// Ends an effect as soon as the `Particles` on the same object have stopped.
class AutoReleaseParticleFX : public Component {
public:
    Ref<FXBase> fxBase;

    void OnStarted() override;
    static void Describe(Fields<AutoReleaseParticleFX>& f);

private:
    void EndEffect();
};

}  // namespace tallivar
