#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// A box, sphere or capsule at its position in the world. Each consists of a core and a margin around it: a box has no margin, a sphere's
// core is a point, and a capsule's core is a line along the shape's y axis.
struct PlacedShape {
    static PlacedShape Box(Vec3 centre, Vec3 size, Quat rotation = {});
    static PlacedShape Sphere(Vec3 centre, float radius);
    // A capsule, given by the centres of the half spheres at its ends.
    static PlacedShape Capsule(Vec3 from, Vec3 to, float radius);

    Bounds WorldBounds() const;

    Vec3 centre;
    glm::mat3 axes;
    Vec3 half;  // half the size on each axis without the radius, so 0 for a sphere
    float radius = 0;
    bool isBox = false;
};

// The points at which the cores of two shapes are nearest to each other: a whole box, a capsule's centre line or a sphere's centre. At most
// one of the shapes may be a box.
struct NearestPoints {
    Vec3 onFirst, onSecond;
};
NearestPoints BetweenCores(const PlacedShape& a, const PlacedShape& b);

// Whether two shapes overlap, or are closer than the margin.
bool Overlap(const PlacedShape& a, const PlacedShape& b, float margin = 0);

struct ShapeHit {
    float distance;
    Vec3 point, normal;  // in the world, on the surface of the shape that was hit
};
// Finds where a shape that moves along a unit vector first touches another one. Empty if they already overlap at the start.
std::optional<ShapeHit> Sweep(const PlacedShape& moving, Vec3 direction, float length, const PlacedShape& standing);

enum class ShapeKind { Box, Sphere, Capsule };
ENUM_NAMES(ShapeKind, Box, Sphere, Capsule);
enum class CapsuleAxis { X, Y, Z };
ENUM_NAMES(CapsuleAxis, X, Y, Z);

// A shape as defined in a template, in its object's space.
struct Shape {
    // Converts the shape to its place in the world. It is scaled like its object, and a radius by the largest scale of the axes that it
    // covers.
    PlacedShape Placed(Vec3 position, Quat rotation, Vec3 scale) const;

    ShapeKind kind = ShapeKind::Box;
    Vec3 centre;
    Vec3 size{1};  // for a box
    float radius = 0.5f;
    float height = 1;  // for a capsule, including both caps
    CapsuleAxis axis = CapsuleAxis::Y;

    // Describes the fields of a shape: "shape", "centre", "size", "radius", "height" and "axis".
    template <class T>
    static void DescribeIn(Fields<T>& f) {
        Property<T, &Shape::kind>(f, "shape");
        Property<T, &Shape::centre>(f, "centre");
        Property<T, &Shape::size>(f, "size");
        Property<T, &Shape::radius>(f, "radius");
        Property<T, &Shape::height>(f, "height");
        Property<T, &Shape::axis>(f, "axis");
    }

private:
    template <class T, auto member>
    static void Property(Fields<T>& f, const char* name) {
        f(
            name, [](const T& owner) { return owner.GetShape().*member; },
            [](T& owner, const auto& value) {
                Shape shape = owner.GetShape();
                shape.*member = value;
                owner.SetShape(shape);
            });
    }
};

}  // namespace tallivar
