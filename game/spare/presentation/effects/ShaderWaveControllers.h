// Components that animate the shader "wave" through a visual's own material.
#pragma once

#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/scene/Component.h"
#include "engine/tween/Tween.h"

namespace tallivar {

template <class T>
class Fields;
class Visual;

class ShaderWaveBase : public Component {
public:
    // The visual that is animated. The default is the one on this object.
    Ref<Visual> render;
    Visual& Render() const;

    std::string fadeStr = "_Fade";
    bool useFadeCurve = false;

    // Gives the visual's wave a random phase.
    static void SetRandomPos(Visual& visual);

    static void Describe(Fields<ShaderWaveBase>& f);

protected:
    void SetFade(float fade);
};

// A wave of smoke that fades out when `CloseShaderWave` is called.
class ShaderWaveController : public ShaderWaveBase {
public:
    // Whether `SetPoivtPos` and `SetRandomPos` are called each time the component is enabled
    bool setPoivtPos = false, setRandomPos = false;
    // The shader parameter that `ControlCustomVector` sets: "_SmokeOut" or "_ElectricOut".
    std::string settingStr;
    // How `CloseShaderWave` fades the wave out, if `useFadeCurve` is set. A curve that falls from 1 to 0 leads from its current strength to
    // nothing
    Curve fadeOutCurve;
    float fadeOutTime = 0;

    // Lowers the shader's pivot, the height below which the wave stands still, by the object's height above its parent. Starts from
    // `oriPoivt`, which is read from the material if it is empty. Returns nothing if the shader has no pivot.
    static std::optional<Vec4> SetPoivtPos(Visual& visual, const SceneObject& object, std::optional<Vec4>& oriPoivt);
    // Lowers the height below which the wave of this object's own visual stands still, by the object's height above its parent. Further
    // calls don't lower it again.
    void SetPoivtPos();

    void ControlCustomVector(Vec4 vector);

    void CloseShaderWave();
    // Cancels a running fade without raising `onShaderClose`.
    void CancelClose() { fade_.Kill(); }
    Event<ShaderWaveController&> onShaderClose;

    void OnEnabled() override;
    static void Describe(Fields<ShaderWaveController>& f);

private:
    void RaiseClosed() { onShaderClose.Raise(*this); }

    std::optional<Vec4> oriPoivt_;
    Tween fade_;
};

class ShaderWaveElectricController : public ShaderWaveController {
public:
    // The ranges from which each call of `ControlCustomVector` draws new values, as a minimum and a maximum: by how many pixels the bands
    // of the electricity jump, and by how many degrees they are turned
    Vec2 offsetX, offsetY, offsetRotate;

    using ShaderWaveController::ControlCustomVector;
    // Sets the shader parameter `settingStr` to a vector of random values, one from each of the three ranges.
    void ControlCustomVector();

    static void Describe(Fields<ShaderWaveElectricController>& f);
};

// A fire that fades along a curve, once after its creation and again after each `PlayFadeCurve`.
class ShaderWaveFireController : public ShaderWaveBase {
public:
    Curve fadeCurve;
    float fadeCurveSpeed = 0;

    // Lowers the shader's pivot, the height below which the fire stands still, by the object's height above its parent. Each call lowers it
    // again.
    static void SetPoivtPos(Visual& visual, const SceneObject& object);
    void SetFireRandomPos() { SetRandomPos(Render()); }
    void ControlFireFade(float fade) { SetFade(fade); }

    void PlayFadeCurve() { fadeCurveTime_ = 0; }
    float FadeCurveTime() const { return fadeCurveTime_; }
    Event<ShaderWaveFireController&> onFadeCurveOver;

    void OnFrame() override;
    static void Describe(Fields<ShaderWaveFireController>& f);

private:
    float fadeCurveTime_ = 0;
};

}  // namespace tallivar
