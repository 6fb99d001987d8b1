#pragma once

// Geometry of two-dimensional shapes and boxes:
//   inside       IsPointInTriangle, IsPositionInPoly, IsPointInArea
//   distances    DistancePointToLineSegment, DistanceToRectangle
//   rectangles   ConvertToTexCoords, ConvertToPixels, MakePixelPerfect, ConstrainRect, ChangeBoxSizeByXSize, ChangeBoxSizeByYSize
//   bounds       CombineBounds, GetRendersBounds
//   outlines     ExchangeSmoothCurve, Triangulate, DrawMesh, GetAutoUV

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Area.h"

namespace tallivar {

// Returns whether a point is inside a triangle or on its edge. A triangle without area contains nothing.
bool IsPointInTriangle(Vec2 point, Vec2 a, Vec2 b, Vec2 c);
// Returns whether a point is inside a polygon. Where the polygon overlaps itself an even number of times, it counts as outside.
bool IsPositionInPoly(std::span<const Vec2> polygon, Vec2 point);
bool IsPointInArea(Vec3 point, Vec3 centre, Vec3 size, float threshold = 0);
inline bool IsPointInArea(Vec2 point, Vec2 centre, Vec2 size) { return Area{centre - size / 2.f, centre + size / 2.f}.Contains(point); }

float DistancePointToLineSegment(Vec2 point, Vec2 a, Vec2 b);
// Returns the distance between a point and a rectangle, or 0 if the point is inside.
float DistanceToRectangle(const std::array<Vec2, 4>& corners, Vec2 point);

// Convert between an area of a texture in pixels, counted from the upper left, and in texture coordinates, which go from 0 to 1 from the
// lower left.
Area ConvertToTexCoords(const Area& pixels, Vec2Int textureSize);
Area ConvertToPixels(const Area& coordinates, Vec2Int textureSize, bool round);
Area MakePixelPerfect(const Area& pixels);
Area MakePixelPerfect(const Area& coordinates, Vec2Int textureSize);
// Returns the offset that moves a rectangle into an area. If the rectangle is too large, the offset only makes it cover the area.
Vec2 ConstrainRect(const Area& rectangle, const Area& area);
// Return a box of the same proportions with this width or height. The other side is rounded down, except in the float version for widths.
Vec2 ChangeBoxSizeByXSize(float width, Vec2 box);
Vec2 ChangeBoxSizeByYSize(float height, Vec2 box);
Vec2Int ChangeBoxSizeByXSize(int width, Vec2Int box);
Vec2Int ChangeBoxSizeByYSize(int height, Vec2Int box);

// Return the smallest box around all the given boxes or objects, or an empty box at the origin if there are none.
Bounds CombineBounds(std::span<const Bounds> boxes);
// Returns the smallest box around visuals or colliders, given as pointers or references. Null is ignored.
template <std::ranges::range Things>
Bounds GetRendersBounds(const Things& things) {
    std::optional<Bounds> all;
    for (const auto& thing : things) {
        if (!thing) continue;
        const Bounds own = thing->WorldBounds();
        all = CombineBounds(std::array{all.value_or(own), own});
    }
    return all.value_or(Bounds{});
}
// Returns the smallest box around everything that has bounds, on the object and below it.
inline Bounds GetRendersBounds(const SceneObject& parent, Inactive inactive = Inactive::No) {
    return GetRendersBounds(parent.AllInChildren<HasBounds>(inactive));
}

// Samples the Bézier curve of up to a hundred control points, from end to end, with `smoothness` samples for each point.
std::vector<Vec3> ExchangeSmoothCurve(std::span<const Vec3> points, float smoothness);
// Cuts a polygon into triangles, and returns three indices of its points for each, clockwise. A polygon that intersects itself is only
// covered in part.
std::vector<int> Triangulate(std::span<const Vec2> polygon);
// A polygon on the plane z = 0, cut into triangles.
struct TriangulatedPolygon {
    std::vector<Vec3> vertices;
    std::vector<int> triangles;
    Bounds bounds;
};
TriangulatedPolygon DrawMesh(std::span<const Vec2> polygon);
// Returns texture coordinates that stretch a texture over the whole shape: each vertex's position inside the bounding rectangle, from 0 to
// 1.
std::vector<Vec2> GetAutoUV(std::span<const Vec3> vertices);

}  // namespace tallivar
