/*
 * Holds a scene's settings for fog, sun shafts and shader detail. Only two of the components act:
 * `AHFController` moves its fog once at the start, and `ShaderLOD` writes a global limit in each
 * frame.
 */
#include "game/spare/presentation/screen/SceneAtmosphere.h"

#include <limits>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// One instance is shared by the whole program, so the limit outlives the `ShaderLOD` that set it.
struct ShaderDetail {
    // In effect no limit, which holds until a `ShaderLOD` has its first frame.
    int maximum = std::numeric_limits<int>::max();
};

}  // namespace

ENUM_NAMES(ShaderLOD::Quality, High, Medium, Low);

void HeightFog::Describe(Fields<HeightFog>& f) {
    f("fogHeightStart", &HeightFog::fogHeightStart);
    f("fogHeightEnd", &HeightFog::fogHeightEnd);
}

void AHFController::Describe(Fields<AHFController>& f) {
    f("fog_R", &AHFController::fog_R);
    f("fog_L", &AHFController::fog_L);
    f("fog_U", &AHFController::fog_U);
    f("fog_D", &AHFController::fog_D);
}
REGISTER(AHFController);

void AHFController::SetFogHeight(HeightFog& fog, float offset) {
    // Both ends move by the same amount, which keeps the depth of the fog. The offset is added to
    // the present values, so a second call moves the fog further.
    fog.fogHeightStart += offset;
    fog.fogHeightEnd += offset;
}

void AHFController::OnStarted() {
    const Vec3 position = GetObject().Position();
    // The right and left walls follow the room along x, the other two along z. For a room at x =
    // 10, fog from 4 to 6 becomes fog from 14 to 16.
    for (HeightFog* fog : {&fog_R, &fog_L}) SetFogHeight(*fog, position.x);
    for (HeightFog* fog : {&fog_U, &fog_D}) SetFogHeight(*fog, position.z);
}

void SceneSunShaftsController::Describe(Fields<SceneSunShaftsController>& f) {
    f("radialBlurIterations", &SceneSunShaftsController::radialBlurIterations);
    f("sunColor", &SceneSunShaftsController::sunColor);
    f("sunThreshold", &SceneSunShaftsController::sunThreshold);
    f("sunShaftBlurRadius", &SceneSunShaftsController::sunShaftBlurRadius);
    f("sunShaftIntensity", &SceneSunShaftsController::sunShaftIntensity);
    f("maxRadius", &SceneSunShaftsController::maxRadius);
    f("useDepthTexture", &SceneSunShaftsController::useDepthTexture);
}
REGISTER(SceneSunShaftsController);

void ShaderLOD::Describe(Fields<ShaderLOD>& f) { f("theQuality", &ShaderLOD::theQuality); }
REGISTER(ShaderLOD);

int ShaderLOD::GlobalMaximumLOD() { return The<ShaderDetail>().maximum; }

// Written in each frame, so a change of `theQuality` takes effect while the scene runs. If several
// components are active, the last one to run decides.
void ShaderLOD::OnFrame() { The<ShaderDetail>().maximum = theQuality == Quality::High ? 600 : theQuality == Quality::Medium ? 400 : 200; }

}  // namespace tallivar
