/*
 * Turns an object's position into a drawing order, and has visuals below the object look for this
 * component when it is created.
 */
#include "engine/render/DepthOrder.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Visual.h"

namespace tallivar {

void DepthOrder::Describe(Fields<DepthOrder>& f) {
    f("offset", &DepthOrder::offset);
    f("onlyAwakeSet", &DepthOrder::onlyAwakeSet);
    f("axis", &DepthOrder::axis);
    f("origin", &DepthOrder::origin);
}
REGISTER(DepthOrder);

void DepthOrder::OnCreated() {
    // Visuals that were added earlier don't know this component yet.
    for (Visual* visual : GetObject().AllInChildren<Visual>()) visual->OnAncestryChanged();
}

void DepthOrder::OnStarted() {
    if (!onlyAwakeSet) return;
    OnLate();
    // Disabling comes after OnLate, so that the order just calculated is kept.
    SetEnabled(false);
}

// With offset 10, origin 0 and a position of 2.5 along the axis, the order is 10 - 250 = -240.
void DepthOrder::OnLate() { order_ = offset + RoundToInt((origin - glm::dot(GetObject().Position(), axis)) * stepsPerMetre); }

}  // namespace tallivar
