#pragma once

// Flat shapes and boxes:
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

// Edges count as inside; a triangle without area holds nothing.
bool IsPointInTriangle(Vec2 point, Vec2 a, Vec2 b, Vec2 c);
// By the even-odd rule.
bool IsPositionInPoly(std::span<const Vec2> polygon, Vec2 point);
bool IsPointInArea(Vec3 point, Vec3 centre, Vec3 size, float threshold = 0);
inline bool IsPointInArea(Vec2 point, Vec2 centre, Vec2 size) { return Area{centre - size / 2.f, centre + size / 2.f}.Contains(point); }

float DistancePointToLineSegment(Vec2 point, Vec2 a, Vec2 b);
// 0 inside.
float DistanceToRectangle(const std::array<Vec2, 4>& corners, Vec2 point);

// A texture's pixels count from the upper left, its coordinates from 0 to 1 from the lower left.
Area ConvertToTexCoords(const Area& pixels, Vec2Int textureSize);
Area ConvertToPixels(const Area& coordinates, Vec2Int textureSize, bool round);
Area MakePixelPerfect(const Area& pixels);
Area MakePixelPerfect(const Area& coordinates, Vec2Int textureSize);
// The move that brings a rectangle into an area. One that is too large is only made to cover it.
Vec2 ConstrainRect(const Area& rectangle, const Area& area);
// A box of the same proportions with this width, or height. Only a width given as floats keeps the other side's fraction.
Vec2 ChangeBoxSizeByXSize(float width, Vec2 box);
Vec2 ChangeBoxSizeByYSize(float height, Vec2 box);
Vec2Int ChangeBoxSizeByXSize(int width, Vec2Int box);
Vec2Int ChangeBoxSizeByYSize(int height, Vec2Int box);

// Of nothing, all three are the empty box at the origin.
Bounds CombineBounds(std::span<const Bounds> boxes);
// Takes pointers or references to visuals or colliders, and skips those that are none.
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
// Everything at and below the object that takes up room.
inline Bounds GetRendersBounds(const SceneObject& parent, Inactive inactive = Inactive::No) {
    return GetRendersBounds(parent.AllInChildren<HasBounds>(inactive));
}

// The Bézier curve of up to a hundred control points, from end to end, with `smoothness` samples for each.
std::vector<Vec3> ExchangeSmoothCurve(std::span<const Vec3> points, float smoothness);
// Three indices for each triangle, clockwise. A polygon that crosses itself is covered in part.
std::vector<int> Triangulate(std::span<const Vec2> polygon);
// A polygon on the plane z = 0, cut into triangles.
struct TriangulatedPolygon {
    std::vector<Vec3> vertices;
    std::vector<int> triangles;
    Bounds bounds;
};
TriangulatedPolygon DrawMesh(std::span<const Vec2> polygon);
// Each vertex's share of the rectangle around them all.
std::vector<Vec2> GetAutoUV(std::span<const Vec3> vertices);

}  // namespace tallivar
