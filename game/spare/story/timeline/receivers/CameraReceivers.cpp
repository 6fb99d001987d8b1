// Receivers that move the camera at a given speed. With a speed of 0 the camera arrives at once.
#include <memory>

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/camera/VirtualCamera.h"
#include "engine/timeline/Markers.h"
#include "engine/tween/Tween.h"
#include "engine/tween/TweenedValue.h"
#include "game/common/Numerics.h"
#include "game/presentation/camera/CameraController.h"

namespace tallivar {

namespace {

float SecondsToCover(float distance, float speed) { return speed > 0 ? std::abs(distance) / speed : 0; }

}  // namespace

// Moves the camera relative to its target. The camera stays there.
class CameraOffsetControl final : public CustomReceiverBase {
public:
    static void Describe(Fields<CameraOffsetControl>& f);

    Vec3 offsetValue;
    float offsetSpeed = 0;

private:
    void OnNotify() override {
        const TweenAccess offset{[] { return TweenedValue(CameraController::Offset()); },
                                 [](const TweenedValue& value) { CameraController::SetOffset(value.As<Vec3>()); }};
        TweenTo(*this, offset, CameraController::Offset() + offsetValue, SecondsToCover(glm::length(offsetValue), offsetSpeed));
    }
};

void CameraOffsetControl::Describe(Fields<CameraOffsetControl>& f) {
    f.Base<CustomReceiverBase>();
    f("offsetValue", &CameraOffsetControl::offsetValue);
    f("offsetSpeed", &CameraOffsetControl::offsetSpeed);
}
REGISTER(CameraOffsetControl);

// Zooms the lens. The zoom remains until the value of the field of view is next applied.
class CameraZoomControl final : public CustomReceiverBase {
public:
    static void Describe(Fields<CameraZoomControl>& f);

    float zoomValue = 0, zoomSpeed = 0;  // in degrees

private:
    void OnNotify() override {
        const auto modifier = std::make_shared<FloatModifierAdd>();
        CameraController::FOVNumeric().AddModifier(*modifier);
        const TweenAccess zoom{[modifier] { return TweenedValue(modifier->addValue); },
                               [modifier](const TweenedValue& value) {
                                   modifier->addValue = value.As<float>();
                                   CameraController::FOVNumeric().AddRefreshDirty();
                                   CameraController::UpdateFOVNumeric();
                               }};
        TweenTo(*this, zoom, -zoomValue, SecondsToCover(zoomValue, zoomSpeed)).Then([modifier] { RemoveUnseen(*modifier); });
    }

    // Removes the modifier without changing the lens at once.
    static void RemoveUnseen(FloatModifier& modifier) {
        VirtualCamera* live = CameraController::LiveCamera();
        const Lens zoomed = live ? live->lens : Lens();
        CameraController::FOVNumeric().RemoveModifier(modifier);
        if (live) live->lens = zoomed;
    }
};

void CameraZoomControl::Describe(Fields<CameraZoomControl>& f) {
    f.Base<CustomReceiverBase>();
    f("zoomValue", &CameraZoomControl::zoomValue);
    f("zoomSpeed", &CameraZoomControl::zoomSpeed);
}
REGISTER(CameraZoomControl);

}  // namespace tallivar
