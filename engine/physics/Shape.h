#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// A box, sphere or capsule where it stands in the world. All three are a core with a skin around it: a box has no skin, a sphere's
// core is a point, and a capsule's is a line along the shape's own y axis.
struct PlacedShape {
    static PlacedShape Box(Vec3 centre, Vec3 size, Quat rotation = {});
    static PlacedShape Sphere(Vec3 centre, float radius);
    // Between the middles of its two caps.
    static PlacedShape Capsule(Vec3 from, Vec3 to, float radius);

    Bounds WorldBounds() const;

    Vec3 centre;
    glm::mat3 axes;
    Vec3 half;  // Of the core.
    float radius = 0;
    bool isBox = false;
};

// The nearest points of two cores, of which one at least is a point or a line.
struct NearestPoints {
    Vec3 onFirst, onSecond;
};
NearestPoints BetweenCores(const PlacedShape& a, const PlacedShape& b);

// Whether two shapes overlap, or come nearer than the margin.
bool Overlap(const PlacedShape& a, const PlacedShape& b, float margin = 0);

struct ShapeHit {
    float distance;
    Vec3 point, normal;  // On what was hit.
};
// Where a shape that moves along a unit direction first meets another. None if they overlap at the start.
std::optional<ShapeHit> Sweep(const PlacedShape& moving, Vec3 direction, float length, const PlacedShape& standing);

enum class ShapeKind { Box, Sphere, Capsule };
ENUM_NAMES(ShapeKind, Box, Sphere, Capsule);
enum class CapsuleAxis { X, Y, Z };
ENUM_NAMES(CapsuleAxis, X, Y, Z);

// A shape as it is authored, in the space of its object.
struct Shape {
    // It grows with its object. A radius takes the largest scale among the axes that it spans.
    PlacedShape Placed(Vec3 position, Quat rotation, Vec3 scale) const;

    ShapeKind kind = ShapeKind::Box;
    Vec3 centre;
    Vec3 size{1};  // Of a box.
    float radius = 0.5f;
    float height = 1;  // Of a capsule, with both caps.
    CapsuleAxis axis = CapsuleAxis::Y;

    // Gives a class the fields of a shape: "shape", "centre", "size", "radius", "height" and "axis".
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
