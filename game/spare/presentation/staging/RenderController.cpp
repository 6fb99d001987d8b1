/*
 * Passes shader values between up to three visuals: one among the parents, the object's own and a
 * mask. `Init` finds the first two and hands the pivot down from parent to own visual to mask.
 * After that, light values are written late in each frame while the component is enabled, whereas
 * the stencil test is set up only on request.
 */
#include "game/spare/presentation/staging/RenderController.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// Copies a visual's pivot to another one, at the same height in the world.
void HandPivotOn(const Visual& from, Visual& to) {
    constexpr ValueName originOffset = "_OriginOffset";
    const SceneObject &source = from.GetObject(), &target = to.GetObject();
    // The pivot is divided by this scale below, so a flat target keeps the one it has.
    if (target.Scale().y == 0) return;

    const float height = source.Position().y + from.Value(originOffset).vector.y * source.Scale().y;
    Vec4 pivot = to.Value(originOffset).vector;
    // Turns the world height back into the target's own units. A source at height 2 with scale 2
    // and offset 0.5 has its pivot at 3; for a target at height 1 with scale 4 that is 0.5. The
    // other components of the target's pivot stay as they were.
    pivot.y = (height - target.Position().y) / target.Scale().y;
    to.Set(originOffset, pivot);
}

}  // namespace

void RenderController::Describe(Fields<RenderController>& f) {
    f("initGet", &RenderController::initGet);
    f("needSetColor", &RenderController::needSetColor);
    f("hasLightIntensity", &RenderController::hasLightIntensity);
    f("intensityNeedUpdate", &RenderController::intensityNeedUpdate);
    f("lightIntensity", &RenderController::lightIntensity);
    f("intensityRate", &RenderController::intensityRate);
    f("color", &RenderController::color);
    f("hasLightEffect", &RenderController::hasLightEffect);
    f("effectNeedUpdate", &RenderController::effectNeedUpdate);
    f("lightEffect", &RenderController::lightEffect);
    f("hasStencil", &RenderController::hasStencil);
    f("stencilNeedUpdate", &RenderController::stencilNeedUpdate);
    f("maskRender", &RenderController::maskRender);
    f("stencilID", &RenderController::stencilID);
    f.Operation("UpdateStencil", &RenderController::UpdateStencil);
}
REGISTER(RenderController);

void RenderController::Init() {
    render_ = GetObject().InChildren<Visual>(Inactive::Too);
    if (const SceneObject* parent = GetObject().Parent(); render_ && initGet && parent) {
        if (needSetColor) render_->Material().Set(values::colour, color);
        // The search starts at the parent, so it can't return this object's own visual. If
        // `initGet` is off or there is no parent, `parentMesh_` stays null and `PoivtPosUpdate`
        // does nothing.
        parentMesh_ = parent->InParents<Visual>(Inactive::Too);
        PoivtPosUpdate();
    }
    // Has to follow the pivot update, because the mask copies the pivot that `render_` has just
    // received.
    MaskMeshUpdate();
}

void RenderController::PoivtPosUpdate() {
    if (render_ && parentMesh_) HandPivotOn(*parentMesh_, *render_);
}

void RenderController::MaskMeshUpdate() {
    if (!render_ || !maskRender) return;
    maskRender->Set(values::stencilReference, static_cast<float>(stencilID));
    HandPivotOn(*render_, *maskRender);
}

void RenderController::UpdateLightIntensity() {
    constexpr ValueName lightEffectStr = "_LightEffect";
    if (!render_) return;
    if (hasLightIntensity && intensityNeedUpdate) render_->Set(values::lightIntensity, LightIntensity());
    if (hasLightEffect && effectNeedUpdate) render_->Set(lightEffectStr, lightEffect);
}

void RenderController::UpdateStencil() {
    if (!render_ || !hasStencil || !stencilNeedUpdate) return;
    // Uses the same number that `MaskMeshUpdate` gives the mask, and `Equal` lets pixels through
    // only where the stencil holds it. `Init` doesn't call this, so it has to be called
    // separately.
    render_->Material().Set(values::stencilReference, static_cast<float>(stencilID));
    render_->Material().Set(values::stencilComparison, static_cast<float>(Stencil::Comparison::Equal));
}

}  // namespace tallivar
