/*
 * Runs effects whose look comes from a material. The base class places the object, resets the
 * material and begins; MaterialDOFX then restarts a tween, while WaveFX waits for its wave to
 * close. Both end through a listener that calls ReleaseOver, and take it off again in
 * OnReleaseOver, so that the next release adds just one.
 */
#include "game/spare/presentation/effects/ShaderFX.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Visual.h"
#include "game/presentation/tweens/InspectorTween.h"
#include "game/spare/presentation/effects/ShaderWaveControllers.h"

namespace tallivar {

void ShaderFXBase::Describe(Fields<ShaderFXBase>& f) {
    f.Base<FXBase>();
    f("initSetPos", &ShaderFXBase::initSetPos);
    f.Operation("FireOver", &ShaderFXBase::FireOver);
}

void ShaderFXBase::OnCreated() {
    FXBase::OnCreated();
    if (initSetPos) ResetMaterial();
}

void ShaderFXBase::OnRelease(const Request& request) {
    GetObject().SetLocalPosition(request.position);
    GetObject().SetLocalScale(request.scale);
    GetObject().SetLocalRotation({});
    // Needs the new position and scale, because the pivot is lowered by the object's height.
    ResetMaterial();
    Begin();
}

// Without its own values, a visual's material looks like the template's again.
void ShaderFXBase::ResetMaterial() {
    Visual* visual = Renderer();
    if (!visual) return;
    // Clearing must come first: the empty templatePivot is then filled with the template's pivot,
    // and not with one that an earlier reset has lowered.
    visual->Material().values.ClearAll();
    std::optional<Vec4> templatePivot;
    ShaderWaveController::SetPoivtPos(*visual, GetObject(), templatePivot);
    ShaderWaveController::SetRandomPos(*visual);
}

// ---- By a tween

void MaterialDOFX::Describe(Fields<MaterialDOFX>& f) {
    f.Base<ShaderFXBase>();
    f("maDo", &MaterialDOFX::maDo);
}
REGISTER(MaterialDOFX);

Visual* MaterialDOFX::Renderer() const {
    if (!maDo) return nullptr;
    return maDo->targetRenderer ? maDo->targetRenderer.Get() : maDo->GetObject().InChildren<Visual>(Inactive::Too);
}

bool MaterialDOFX::EndsByItself() const { return maDo && maDo->loops != Tween::forEver; }

void MaterialDOFX::OnRelease(const Request& request) {
    ShaderFXBase::OnRelease(request);
    // The effect can already be over when the base class returns. Starting the tween then would
    // leave it running, with a listener that OnReleaseOver has had no chance to remove.
    if (!maDo || !IsPlaying()) return;
    maDo->onComplete.Add(this, &FXBase::ReleaseOver);
    maDo->Restart().Speed(1);
}

void MaterialDOFX::OnReleaseOver() {
    if (!maDo) return;
    maDo->onComplete.RemoveAllOf(this);
    maDo->Pause();
}

void MaterialDOFX::ControlSpeed(float speed) {
    if (maDo) maDo->GetTween().Speed(speed);
}

// ---- By a wave

void WaveFX::Describe(Fields<WaveFX>& f) {
    f.Base<ShaderFXBase>();
    f("waveController", &WaveFX::waveController);
}
REGISTER(WaveFX);

Visual* WaveFX::Renderer() const { return waveController ? &waveController->Render() : nullptr; }

void WaveFX::OnRelease(const Request& request) {
    // Added before the base class begins the effect, so that a close during that is heard.
    if (waveController) waveController->onShaderClose.Add(this, &FXBase::ReleaseOver);
    ShaderFXBase::OnRelease(request);
}

void WaveFX::OnReleaseOver() {
    if (!waveController) return;
    waveController->onShaderClose.RemoveAllOf(this);
    waveController->CancelClose();
}

}  // namespace tallivar
