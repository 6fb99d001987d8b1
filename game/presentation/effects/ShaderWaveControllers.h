// Components that drive the shader "wave" through one visual's own material.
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
    // Without one, the visual beside it.
    Ref<Visual> render;
    Visual& Render() const;

    std::string fadeStr = "_Fade";
    bool useFadeCurve = false;

    // Gives the wave a phase of its own.
    static void SetRandomPos(Visual& visual);

    static void Describe(Fields<ShaderWaveBase>& f);

protected:
    void SetFade(float fade);
};

// A wave of smoke, which fades out when it is closed.
class ShaderWaveController : public ShaderWaveBase {
public:
    // Whenever it is enabled
    bool setPoivtPos = false, setRandomPos = false;
    // The vector that `ControlCustomVector` writes: "_SmokeOut" or "_ElectricOut".
    std::string settingStr;
    // A curve that falls from 1 to 0 fades from the present value to nothing
    Curve fadeOutCurve;
    float fadeOutTime = 0;

    // Lowers the shader's pivot by the object's local height. It starts from `oriPoivt`, which is filled from the material if it is
    // empty. None for a shader without a pivot.
    static std::optional<Vec4> SetPoivtPos(Visual& visual, const SceneObject& object, std::optional<Vec4>& oriPoivt);
    // For its own visual; a second call doesn't lower it further.
    void SetPoivtPos();

    void ControlCustomVector(Vec4 vector);

    void CloseShaderWave();
    // Ends a running fade without raising the event.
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
    // Each is a least and a greatest value
    Vec2 offsetX, offsetY, offsetRotate;

    using ShaderWaveController::ControlCustomVector;
    // With a random value from each range.
    void ControlCustomVector();

    static void Describe(Fields<ShaderWaveElectricController>& f);
};

// A fire whose fade follows a curve, once from when it is made and again after each `PlayFadeCurve`.
class ShaderWaveFireController : public ShaderWaveBase {
public:
    Curve fadeCurve;
    float fadeCurveSpeed = 0;

    // It remembers nothing, so each call lowers the pivot again.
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
