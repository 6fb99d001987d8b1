/*
 * Turns the settings of the full-screen effects into values for their shaders. `Prepare` creates a
 * pass's own material once, then has the subclass write its current settings into it on every
 * call, so a changed setting needs no further step to take effect. `OnCreated` takes the same path
 * early to get at the shader. The heat hazes also share a roster, from which each one works out
 * for itself whether it is the one that runs.
 */
#include "game/presentation/screen/ScreenPasses.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/time/Time.h"
#include "engine/render/materials/Material.h"

namespace tallivar {

const Material& ShadedPass::Prepare() {
    if (!material_) material_ = Material::CopyOf(Material::Plain(shader_));
    WriteValues(*material_);
    return *material_;
}

void ShadedPass::OnCreated() {
    if (const Shader* shader = Prepare().shader.Get()) shader->Prepare();
}

// ---- Haze

void DesertHeatHaze::Settings::Describe(Fields<Settings>& f) {
    f("fullScreen", &Settings::fullScreen);
    f("intensity", &Settings::intensity);
    f("speed", &Settings::speed);
    f("noiseScale", &Settings::noiseScale);
    f("centerRadius", &Settings::centerRadius);
    f("edgeFeather", &Settings::edgeFeather);
    f("edgePower", &Settings::edgePower);
    f("centerX", &Settings::centerX);
    f("centerY", &Settings::centerY);
}

void DesertHeatHaze::Describe(Fields<DesertHeatHaze>& f) {
    f.Base<ScreenPass>();
    f("settings", &DesertHeatHaze::settings);
    f("volumePriority", &DesertHeatHaze::volumePriority);
}
REGISTER(DesertHeatHaze);

// Only hazes in the roster are compared, so a disabled one with a high priority can't hold back an
// enabled one.
void DesertHeatHaze::OnEnabled() {
    ScreenPass::OnEnabled();
    The<Roster<DesertHeatHaze>>().Add(*this);
}

void DesertHeatHaze::OnDisabled() {
    ScreenPass::OnDisabled();
    The<Roster<DesertHeatHaze>>().Remove(*this);
}

// A haze at or below `leastIntensity` doesn't compete, so it can't suppress a visible one by its
// priority. Among equals, `>=` picks the one that comes later in the roster. With priorities 1, 3,
// 3 and intensities 0.02, 0.02, 0, the second runs. If none is strong enough, `first` stays null
// and none is active.
bool DesertHeatHaze::IsActive() const {
    const DesertHeatHaze* first = nullptr;
    for (const DesertHeatHaze* haze : The<Roster<DesertHeatHaze>>().All()) {
        if (haze->settings.intensity > leastIntensity && (!first || haze->volumePriority >= first->volumePriority)) first = haze;
    }
    return first == this;
}

// The limits apply to the values in the material only; `settings` keeps whatever was assigned.
void DesertHeatHaze::WriteValues(Material& material) const {
    material.Set("_FullScreen", settings.fullScreen ? 1.f : 0.f);
    material.Set("_Intensity", Clamp(settings.intensity, 0.f, 0.05f));
    material.Set("_Speed", Clamp(settings.speed, 0.f, 10.f));
    material.Set("_NoiseScale", Clamp(settings.noiseScale, 10.f, 200.f));
    material.Set("_CenterRadius", Clamp(settings.centerRadius, 0.f, 0.75f));
    material.Set("_EdgeFeather", Clamp(settings.edgeFeather, 0.05f, 2.f));
    material.Set("_EdgePower", Clamp(settings.edgePower, 0.2f, 4.f));
    material.Set("_FocusCenter", Vec4(Clamp01(settings.centerX), Clamp01(settings.centerY), 0, 0));
    material.Set("_Time", static_cast<float>(Time::Now()));
}

// ---- Old film

void OldMovie::Settings::Describe(Fields<Settings>& f) {
    f("time", &Settings::time);
    f("sideFade", &Settings::sideFade);
    f("noiseFade", &Settings::noiseFade);
    f("distortion", &Settings::distortion);
    f("shake", &Settings::shake);
    f("exposure", &Settings::exposure);
}

void OldMovie::Describe(Fields<OldMovie>& f) {
    f.Base<ScreenPass>();
    f("settings", &OldMovie::settings);
}
REGISTER(OldMovie);

void OldMovie::WriteValues(Material& material) const {
    material.Set("_TimeX", Clamp(settings.time, 0.f, 100.f));
    material.Set("_SideFade", Clamp(settings.sideFade, 0.f, 100.f));
    material.Set("_NoiseFade", Clamp(settings.noiseFade, 0.f, 10.f));
    material.Set("_Distortion", Clamp01(settings.distortion));
    material.Set("_Shake", Clamp(settings.shake, 0.f, 0.1f));
    material.Set("_Exposure", settings.exposure ? 1.f : 0.f);
    material.Set("_Time", static_cast<float>(Time::Now()));
}

// ---- Motion blur

void MotionBlur::Settings::Describe(Fields<Settings>& f) {
    f("mode", &Settings::mode);
    f("quality", &Settings::quality);
    f("intensity", &Settings::intensity);
    f("clamp", &Settings::clamp);
}

void MotionBlur::Describe(Fields<MotionBlur>& f) {
    f.Base<ScreenPass>();
    f("settings", &MotionBlur::settings);
}
REGISTER(MotionBlur);

void MotionBlur::WriteValues(Material& material) const {
    // With the default settings this is 0.5 * 0.05 = 0.025 of the picture; the limits allow at
    // most 0.2.
    material.Set("_Reach", Clamp01(settings.intensity) * Clamp(settings.clamp, 0.f, 0.2f));
    // Low, Medium and High give 4, 8 and 12, which relies on the order of the enum's values.
    material.Set("_Samples", 4.f * (static_cast<int>(settings.quality) + 1));
}

// ---- Mask

void MaskPass::Describe(Fields<MaskPass>& f) {
    f.Base<ScreenPass>();
    f("intensity", &MaskPass::intensity);
    f("unseenAt", &MaskPass::unseenAt);
    f("center", &MaskPass::center);
}
REGISTER(MaskPass);

void MaskPass::WriteValues(Material& material) const {
    material.Set("_Center", Vec4(center, 0, 0));
    // Rescales the intensity so that `unseenAt` becomes 0 and 1 stays 1: with `unseenAt` 0.65, an
    // intensity of 0.825 gives 0.5.
    material.Set("_Closed", InverseLerp(unseenAt, 1, intensity));
}

}  // namespace tallivar
