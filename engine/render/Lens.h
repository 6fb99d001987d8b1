#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/render/Viewpoint.h"

namespace tallivar {

// How a camera projects the world. A virtual camera with Inherited keeps the projection of the main camera.
enum class Projection { Perspective, Orthographic, Inherited };
ENUM_NAMES(Projection, Perspective, Orthographic, Inherited);

// The projection of a toy theatre: the ground is in perspective, but heights are never shortened. Upright things face the camera and look
// exactly as drawn. A jumping figure moves up on the picture, but doesn't grow.
struct Lens {
    Projection projection = Projection::Perspective;
    float fieldOfView = 35.05f;  // if perspective: the angle in degrees from the bottom to the top of the picture
    float halfHeight = 5.4f;     // if orthographic: half of the picture's height in metres
    float nearPlane = 0.3f;
    float farPlane = 100;
    float shift = 0;  // how far the optical axis is below the middle, as a fraction of the picture's height

    static void Describe(Fields<Lens>& f);

    bool IsOrthographic() const { return projection == Projection::Orthographic; }
    // The projection of a camera with this lens, position and rotation. Screen points, rays, culling and drawing are all based on it.
    Viewpoint From(Vec3 position, Quat rotation, Vec2 pixels) const;
    // Interpolates between two lenses, but switches to the projection of "other" at once.
    Lens Towards(const Lens& other, float share) const;
};

}  // namespace tallivar
