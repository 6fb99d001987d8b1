// Settings for a scene's fog, sun and shader quality. None of the game's shaders uses them.
#pragma once

#include "engine/core/Colour.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;

// Where fog begins, and where it is densest.
struct HeightFog {
    float fogHeightStart = 0, fogHeightEnd = 0;

    static void Describe(Fields<HeightFog>& f);
};

// Four walls of fog around a room, in coordinates relative to the room. They are moved to the room's position at the start.
class AHFController : public Component {
public:
    HeightFog fog_R, fog_L, fog_U, fog_D;

    static void SetFogHeight(HeightFog& fog, float offset);

    void OnStarted() override;
    static void Describe(Fields<AHFController>& f);
};

class SceneSunShaftsController : public Component {
public:
    int radialBlurIterations = 2;
    Colour sunColor, sunThreshold{0.87f, 0.74f, 0.65f, 1};
    float sunShaftBlurRadius = 2.5f, sunShaftIntensity = 1.15f, maxRadius = 0.75f;
    bool useDepthTexture = true;

    static void Describe(Fields<SceneSunShaftsController>& f);
};

// Limits the global level of shader detail according to `theQuality`.
class ShaderLOD : public Component {
public:
    enum class Quality { High, Medium, Low };
    Quality theQuality = Quality::High;

    static int GlobalMaximumLOD();

    void OnFrame() override;
    static void Describe(Fields<ShaderLOD>& f);
};

}  // namespace tallivar
