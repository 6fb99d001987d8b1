/*
 * Changes single values in a visual's material: the pivot and a random number for a wave, a custom
 * vector, and a fade. The smoke controller can prepare the first two whenever it is enabled, and
 * closes either at once or by a tween, both ending in RaiseClosed. The fire controller instead
 * follows its curve frame by frame and raises onFadeCurveOver at the end.
 */
#include "game/spare/presentation/effects/ShaderWaveControllers.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Visual.h"
#include "engine/tween/MaterialTweens.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

constexpr ValueName wavePivot = "_OriginOffset", smokeSetting = "_SmokeOut";

// The height is in world units, but the pivot in the visual's own.
void LowerPivot(Visual& visual, Vec4 from, float height) {
    const float scale = visual.GetObject().Scale().y;
    // A height of 6 on a visual scaled by 1.5 lowers the pivot by 4. Negative heights lower it
    // too, because of the absolute value, and a scale of 0 leaves it alone instead of dividing.
    visual.Material().Set(wavePivot, from - Vec4(0, scale == 0 ? 0 : std::abs(height / scale), 0, 0));
}

}  // namespace

void ShaderWaveBase::Describe(Fields<ShaderWaveBase>& f) {
    f("render", &ShaderWaveBase::render);
    f("fadeStr", &ShaderWaveBase::fadeStr);
    f("useFadeCurve", &ShaderWaveBase::useFadeCurve);
}

Visual& ShaderWaveBase::Render() const { return render ? *render : GetObject().Need<Visual>(); }

void ShaderWaveBase::SetRandomPos(Visual& visual) {
    Material& material = visual.Material();
    // Keeps the first three numbers of the setting and replaces only the fourth.
    material.Set(smokeSetting, Vec4(Vec3(material.Value(smokeSetting).vector), The<CosmeticRandom>().Range(-100, 100)));
}

void ShaderWaveBase::SetFade(float fade) { Render().Material().Set(std::string_view(fadeStr), fade); }

// ---- Smoke

void ShaderWaveController::Describe(Fields<ShaderWaveController>& f) {
    f.Base<ShaderWaveBase>();
    f("setPoivtPos", &ShaderWaveController::setPoivtPos);
    f("setRandomPos", &ShaderWaveController::setRandomPos);
    f("settingStr", &ShaderWaveController::settingStr);
    f("fadeOutCurve", &ShaderWaveController::fadeOutCurve);
    f("fadeOutTime", &ShaderWaveController::fadeOutTime);
    f.Operation("CloseShaderWave", &ShaderWaveController::CloseShaderWave);
}
REGISTER(ShaderWaveController);

void ShaderWaveController::OnEnabled() {
    if (setPoivtPos) SetPoivtPos();
    if (setRandomPos) SetRandomPos(Render());
}

std::optional<Vec4> ShaderWaveController::SetPoivtPos(Visual& visual, const SceneObject& object, std::optional<Vec4>& oriPoivt) {
    if (!visual.SharedMaterial().Declares(wavePivot)) return std::nullopt;
    // Only the first call reads the pivot; later ones count from the kept original. With an
    // original y of 1 and a drop of 4, each call gives -3, and not -7 the second time.
    if (!oriPoivt) oriPoivt = visual.Material().Value(wavePivot).vector;
    LowerPivot(visual, *oriPoivt, object.LocalPosition().y * object.Scale().y);
    return oriPoivt;
}

void ShaderWaveController::SetPoivtPos() { SetPoivtPos(Render(), GetObject(), oriPoivt_); }

void ShaderWaveController::ControlCustomVector(Vec4 vector) { Render().Material().Set(std::string_view(settingStr), vector); }

void ShaderWaveController::CloseShaderWave() {
    if (!useFadeCurve) {
        SetFade(0);
        return RaiseClosed();
    }
    // A held tween means that the wave is closing already; a second one would take a partly faded
    // value as its full strength.
    if (fade_) return;
    // Runs from 0 to the current value, so that the curve's value is the fraction that is left.
    Material& material = Render().Material();
    const ValueName fade = std::string_view(fadeStr);
    // From a current value of 0.8, a curve value of 0.25 gives 0.8 * 0.25 = 0.2. The curve has to
    // end at 0 for the wave to be gone when RaiseClosed is called.
    fade_ = TweenMaterial(material, fade, material.Value(fade).AsNumber(), fadeOutTime)
                .StartAt(0.f)
                .Ease(fadeOutCurve)
                .Target(*this)
                .Then(this, &ShaderWaveController::RaiseClosed);
}

// ---- Electricity

void ShaderWaveElectricController::Describe(Fields<ShaderWaveElectricController>& f) {
    f.Base<ShaderWaveController>();
    f("offsetX", &ShaderWaveElectricController::offsetX);
    f("offsetY", &ShaderWaveElectricController::offsetY);
    f("offsetRotate", &ShaderWaveElectricController::offsetRotate);
    // The cast selects the overload without arguments, as the name also stands for the one that
    // takes a vector.
    f.Operation("ControlCustomVector",
                static_cast<void (ShaderWaveElectricController::*)()>(&ShaderWaveElectricController::ControlCustomVector));
}
REGISTER(ShaderWaveElectricController);

void ShaderWaveElectricController::ControlCustomVector() {
    const auto within = [](Vec2 range) { return The<CosmeticRandom>().Range(range.x, range.y); };
    ControlCustomVector({within(offsetX), within(offsetY), within(offsetRotate), 0});
}

// ---- Fire

void ShaderWaveFireController::Describe(Fields<ShaderWaveFireController>& f) {
    f.Base<ShaderWaveBase>();
    f("fadeCurve", &ShaderWaveFireController::fadeCurve);
    f("fadeCurveSpeed", &ShaderWaveFireController::fadeCurveSpeed);
    f.Operation("PlayFadeCurve", &ShaderWaveFireController::PlayFadeCurve);
}
REGISTER(ShaderWaveFireController);

void ShaderWaveFireController::SetPoivtPos(Visual& visual, const SceneObject& object) {
    if (visual.SharedMaterial().Declares(wavePivot))
        LowerPivot(visual, visual.Material().Value(wavePivot).vector, object.LocalPosition().y);
}

void ShaderWaveFireController::OnFrame() {
    // Once the curve's time has reached 1, this returns early, so onFadeCurveOver is raised just
    // once for a run. A fadeCurveSpeed of 0.5 takes 2 seconds. The last step can go beyond 1, and
    // the curve is evaluated there too.
    if (!useFadeCurve || fadeCurveTime_ >= 1) return;
    fadeCurveTime_ += fadeCurveSpeed * Time::Delta();
    SetFade(fadeCurve.Evaluate(fadeCurveTime_));
    if (fadeCurveTime_ >= 1) onFadeCurveOver.Raise(*this);
}

}  // namespace tallivar
