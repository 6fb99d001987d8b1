#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/render/Viewpoint.h"

namespace tallivar {

// A virtual camera that inherits leaves the main camera's projection as it is.
enum class Projection { Perspective, Orthographic, Inherited };
ENUM_NAMES(Projection, Perspective, Orthographic, Inherited);

// The lens of a toy stage: the ground is seen in true perspective, but height is never shortened. What stands faces the audience and
// looks exactly as drawn; who jumps rises, but doesn't grow.
struct Lens {
    Projection projection = Projection::Perspective;
    float fieldOfView = 35.05f;  // degrees, bottom to top
    float halfHeight = 5.4f;     // metres, if orthographic
    float nearPlane = 0.3f;
    float farPlane = 100;
    float shift = 0;  // how far its axis lies below the middle, as a part of the picture's height

    static void Describe(Fields<Lens>& f);

    bool IsOrthographic() const { return projection == Projection::Orthographic; }
    // Screen points, rays, culling and drawing all come from this.
    Viewpoint From(Vec3 position, Quat rotation, Vec2 pixels) const;
    // The projection is that of "other" at once.
    Lens Towards(const Lens& other, float share) const;
};

}  // namespace tallivar
