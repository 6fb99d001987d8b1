/*
 * Three independent helpers for scenes: one measures the space between marker objects, one turns
 * mesh corners into coloured lines for its caller to draw, and one turns a sky a little further in
 * each frame.
 */
#include "game/spare/presentation/staging/SceneTools.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/MeshVisual.h"

namespace tallivar {

void SteeringWire::Describe(Fields<SteeringWire>& f) {
    f("top", &SteeringWire::top);
    f("bottom", &SteeringWire::bottom);
    f("left", &SteeringWire::left);
    f("right", &SteeringWire::right);
}
REGISTER(SteeringWire);

Vec2 SteeringWire::GetSize() const {
    if (!top || !bottom || !left || !right) return {};
    // The absolute value allows for swapped markers: `left` at 4 and `right` at -2 still give a
    // width of 6.
    return glm::abs(Vec2(right->Position().x - left->Position().x, top->Position().y - bottom->Position().y));
}

void ShowTBN::Describe(Fields<ShowTBN>& f) {
    f("showNormal", &ShowTBN::showNormal);
    f("showTangent", &ShowTBN::showTangent);
    f("showBiTangent", &ShowTBN::showBiTangent);
    f("maxShowNum", &ShowTBN::maxShowNum);
    f("Length", &ShowTBN::Length);
}
REGISTER(ShowTBN);

// Meshes are flat, so all corners have the object's axes.
std::vector<ShowTBN::DebugLine> ShowTBN::Lines() const {
    std::vector<DebugLine> lines;
    const MeshVisual* visual = Get<MeshVisual>();
    const SceneObject& object = GetObject();
    // The limit counts corners, not lines, so 100 corners can give up to 300 lines. Without a
    // visual the count is 0 and the list stays empty.
    const int count = visual ? std::min(maxShowNum, 4 * static_cast<int>(visual->Quads().size())) : 0;
    for (int i = 0; i < count; ++i) {
        // Quads have four corners each, so index 6 is corner 2 of quad 1.
        const Vec3 corner = object.ToWorld(Vec3(visual->Quads()[i / 4][i % 4].position, 0));
        // The normal points against the object's forward axis.
        if (showNormal) lines.push_back({corner, corner - object.Forward() * Length, {1, 0, 0, 1}});
        if (showTangent) lines.push_back({corner, corner + object.Right() * Length, {0, 1, 0, 1}});
        if (showBiTangent) lines.push_back({corner, corner + object.Up() * Length, {0, 0, 1, 1}});
    }
    return lines;
}

void SkyMoveTest::Describe(Fields<SkyMoveTest>& f) {
    f("sky", &SkyMoveTest::sky);
    f("speed", &SkyMoveTest::speed);
}
REGISTER(SkyMoveTest);

void SkyMoveTest::OnLate() {
    constexpr ValueName rotation = "_Rotation";
    // Adds to the angle read from the sky and wraps it at 360: at speed 2, half a second takes
    // 359.5 to 0.5.
    if (sky) sky->Material().Set(rotation, Repeat(sky->Value(rotation).AsNumber() + Time::Delta() * speed, 360));
}

}  // namespace tallivar
