/*
 * Writes the grey effect of the main camera and the one zoom modifier that all callers share.
 */
#include "game/battle/timeline/TimelineLooks.h"

#include "engine/core/Math.h"
#include "engine/core/The.h"
#include "engine/render/Camera.h"
#include "engine/render/camera/VirtualCamera.h"
#include "engine/render/materials/ScreenPass.h"
#include "game/common/Numerics.h"
#include "game/presentation/camera/CameraController.h"

namespace tallivar {

namespace {

struct SharedZoom {
    FloatModifierAdd modifier;
};

}  // namespace

void SetColourKey(float key) {
    // Key 0 gives amount 1, 0.25 gives 0.5, and from 0.5 on it is 0. Without a main camera or its
    // Grey nothing happens.
    if (Grey* grey = Camera::Main() ? Camera::Main()->Get<Grey>() : nullptr) grey->amount = Clamp01(1 - 2 * key);
}

float TimelineZoom() { return The<SharedZoom>().modifier.addValue; }

void SetTimelineZoom(float addValue) {
    FloatModifierAdd& modifier = The<SharedZoom>().modifier;
    modifier.addValue = addValue;
    const VirtualCamera* live = CameraController::LiveCamera();
    FloatNumeric& lens = live && live->IsOrthographic() ? CameraController::OrthographicSizeNumeric() : CameraController::FOVNumeric();
    if (!lens.ContainsModifier(modifier)) lens.AddModifier(modifier);
    // The value was changed in place, so the lens must be marked for a refresh even if the
    // modifier was already in it.
    lens.AddRefreshDirty();
    CameraController::UpdateFOVNumeric();
}

}  // namespace tallivar
