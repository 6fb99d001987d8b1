/*
 * Builds the matrix from world to picture, and blends lenses. From splits a point into its
 * position on the ground, which goes through the camera's rotation and decides the depth, and its
 * height, which only affects y.
 */
#include "engine/render/Lens.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void Lens::Describe(Fields<Lens>& f) {
    f("projection", &Lens::projection);
    f("fieldOfView", &Lens::fieldOfView);
    f("halfHeight", &Lens::halfHeight);
    f("nearPlane", &Lens::nearPlane);
    f("farPlane", &Lens::farPlane);
    f("shift", &Lens::shift);
}

Viewpoint Lens::From(Vec3 position, Quat rotation, Vec2 pixels) const {
    // The distance from the camera along an axis to a point's position on the ground, as a matrix row.
    const auto along = [&](Vec3 localAxis) {
        const Vec3 axis = rotation * localAxis;
        return Vec4(axis.x, 0, axis.z, -glm::dot(axis, position));
    };
    const Vec4 one(0, 0, 0, 1), height(0, 1, 0, 0), depth = along({0, 0, 1});

    const float focal = 1 / (IsOrthographic() ? halfHeight : std::tan(Radians(fieldOfView) / 2));
    const Vec2 metre(focal * pixels.y / pixels.x, focal);
    const Vec4 w = IsOrthographic() ? one : depth;
    const Vec4 x = metre.x * along({1, 0, 0});
    // Adds the height in full, whatever the camera's tilt. The picture is 2 units high here, so a
    // shift of 0.1 moves everything down by 0.2.
    const Vec4 y = metre.y * (along({0, 1, 0}) + height) - 2 * shift * w;
    // After division by w, this is -1 at nearPlane and 1 at farPlane, so the two must differ.
    const Vec4 z = (depth - nearPlane * one) * ((IsOrthographic() ? 2 : 2 * farPlane) / (farPlane - nearPlane)) - w;
    return {glm::transpose(Mat4(x, y, z, w)), metre, pixels};
}

Lens Lens::Towards(const Lens& other, float share) const {
    return {other.projection,
            Lerp(fieldOfView, other.fieldOfView, share),
            Lerp(halfHeight, other.halfHeight, share),
            Lerp(nearPlane, other.nearPlane, share),
            Lerp(farPlane, other.farPlane, share),
            Lerp(shift, other.shift, share)};
}

}  // namespace tallivar
