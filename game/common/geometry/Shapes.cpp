/*
 * Tests points against shapes, converts and fits rectangles, and turns outlines into curves and
 * meshes. The signed area from Winding underlies the triangle test, the check of a polygon's
 * direction and the search for ears. DrawMesh calls Triangulate, which cuts off one corner after
 * another that IsEar accepts. The texture conversions share UpsideDown, because pixels count from
 * the top and texture coordinates from the bottom.
 */
#include "game/common/geometry/Shapes.h"

#include <numeric>

#include "game/common/geometry/Bezier.h"
#include "game/common/geometry/Vectors.h"

namespace tallivar {
namespace {

// Returns twice the triangle's area, positive if its points are in counter-clockwise order.
float Winding(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

bool TurnsCounterClockwise(std::span<const Vec2> polygon) {
    float area = 0;
    // Sums the signed triangles between the origin and each edge. The parts outside the polygon
    // cancel out, so the origin may lie anywhere. The unit square, counter-clockwise from (0, 0),
    // gives 0 + 1 + 1 + 0 = 2, twice its area.
    for (size_t i = 0; i < polygon.size(); ++i) area += Winding({}, polygon[i], polygon[(i + 1) % polygon.size()]);
    return area > 0;
}

// Whether a corner can be cut off: it must be convex, and must contain no other point.
bool IsEar(std::span<const Vec2> polygon, const std::array<int, 3>& corner, std::span<const int> remaining) {
    const Vec2 a = polygon[corner[0]], b = polygon[corner[1]], c = polygon[corner[2]];
    // The corner's own points are left out by index, since IsPointInTriangle counts the edge as
    // inside. Another point at the same place as one of them still blocks the ear.
    const auto liesInside = [&](int other) { return std::ranges::count(corner, other) == 0 && IsPointInTriangle(polygon[other], a, b, c); };
    return Winding(a, b, c) > 0 && std::ranges::none_of(remaining, liesInside);
}

Area UpsideDown(const Area& shares) { return {{shares.min.x, 1 - shares.max.y}, {shares.max.x, 1 - shares.min.y}}; }

}  // namespace

bool IsPointInTriangle(Vec2 point, Vec2 a, Vec2 b, Vec2 c) {
    const float whole = Winding(a, b, c);
    // Dividing by the whole area makes the three shares positive inside for either order of the
    // corners. The first test keeps a flat triangle from dividing by zero.
    return whole != 0 && Winding(a, b, point) / whole >= 0 && Winding(b, c, point) / whole >= 0 && Winding(c, a, point) / whole >= 0;
}

bool IsPositionInPoly(std::span<const Vec2> polygon, Vec2 point) {
    bool inside = false;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vec2 a = polygon[i], b = polygon[(i + polygon.size() - 1) % polygon.size()];
        // Counts the edges that a ray towards +x crosses; an odd number means inside. The strict
        // comparison on both ends counts a corner at the ray's height consistently for its two
        // edges, and rules out level edges, for which the division below would be by zero.
        const bool spansItsHeight = (point.y < a.y) != (point.y < b.y);
        if (spansItsHeight && point.x < a.x + (point.y - a.y) * (b.x - a.x) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

bool IsPointInArea(Vec3 point, Vec3 centre, Vec3 size, float threshold) {
    // The threshold widens the box on every side, and the border counts as inside: with size 2 and
    // threshold 0.5, a point may be 1.5 from the centre on each axis.
    return glm::all(glm::lessThanEqual(Abs(point - centre), size / 2.f + threshold));
}

float DistancePointToLineSegment(Vec2 point, Vec2 a, Vec2 b) {
    // If both ends coincide, there is no direction to divide by, and the distance to `a` is used.
    const float along = a == b ? 0 : glm::dot(b - a, point - a) / SquaredLength(b - a);
    return glm::distance(point, Lerp(a, b, along));
}

float DistanceToRectangle(const std::array<Vec2, 4>& corners, Vec2 point) {
    if (IsPositionInPoly(corners, point)) return 0;
    // The corners must follow each other around the rectangle, because each edge joins a corner to
    // the next one.
    const auto toEdge = [&](int edge) { return DistancePointToLineSegment(point, corners[edge], corners[(edge + 1) % 4]); };
    return std::min({toEdge(0), toEdge(1), toEdge(2), toEdge(3)});
}

Area ConvertToTexCoords(const Area& pixels, Vec2Int textureSize) {
    // A texture without width or height would divide by zero, so the area is returned as it is.
    if (textureSize.x == 0 || textureSize.y == 0) return pixels;
    return UpsideDown({pixels.min / Vec2(textureSize), pixels.max / Vec2(textureSize)});
}

Area ConvertToPixels(const Area& coordinates, Vec2Int textureSize, bool round) {
    const Area shares = UpsideDown(coordinates);
    const Area pixels{shares.min * Vec2(textureSize), shares.max * Vec2(textureSize)};
    return round ? MakePixelPerfect(pixels) : pixels;
}

Area MakePixelPerfect(const Area& pixels) { return {Round(pixels.min), Round(pixels.max)}; }

Area MakePixelPerfect(const Area& coordinates, Vec2Int textureSize) {
    // Rounds in pixels and converts back: 0.26 of a texture 64 wide is 16.64 pixels, which becomes
    // 17 and then 0.265625.
    return ConvertToTexCoords(ConvertToPixels(coordinates, textureSize, true), textureSize);
}

Vec2 ConstrainRect(const Area& rectangle, const Area& area) {
    // An oversized rectangle may stick out by its excess. In an area from 0 to 10, one from 12 to
    // 15 is moved by -5, and one from 3 to 17, with an excess of 4, by -3, so that it spans 0 to
    // 14.
    const Vec2 excess = glm::max(rectangle.Size() - area.Size(), 0.f);
    return glm::max(area.min - excess - rectangle.min, 0.f) - glm::max(rectangle.max - (area.max + excess), 0.f);
}

Vec2 ChangeBoxSizeByXSize(float width, Vec2 box) { return {width, box.y / box.x * width}; }

Vec2 ChangeBoxSizeByYSize(float height, Vec2 box) { return {std::trunc(box.x / box.y * height), height}; }

// The conversion to whole numbers drops the fraction: a 4 by 3 box at width 10 becomes 10 by 7,
// not 7.5.
Vec2Int ChangeBoxSizeByXSize(int width, Vec2Int box) { return ChangeBoxSizeByXSize(static_cast<float>(width), Vec2(box)); }

Vec2Int ChangeBoxSizeByYSize(int height, Vec2Int box) { return ChangeBoxSizeByYSize(static_cast<float>(height), Vec2(box)); }

Bounds CombineBounds(std::span<const Bounds> boxes) {
    // Starts from a real box, because an empty one at the origin would pull the origin into the
    // result.
    Bounds all = boxes.empty() ? Bounds{} : boxes.front();
    for (const Bounds& box : boxes) {
        all.Include(box.min);
        all.Include(box.max);
    }
    return all;
}

std::vector<Vec3> ExchangeSmoothCurve(std::span<const Vec3> points, float smoothness) {
    // Four points with a smoothness of 3 give 12 samples, at t = 0, 1/11 and so on up to 1. A
    // smoothness below 1 counts as 1.
    const int count = static_cast<int>(points.size()) * RoundToInt(std::max(smoothness, 1.f));
    std::vector<Vec3> samples;
    for (int sample = 0; sample < count; ++sample) {
        samples.push_back(BezierPoint(points, InverseLerp(0, static_cast<float>(count - 1), static_cast<float>(sample))));
    }
    return samples;
}

std::vector<int> Triangulate(std::span<const Vec2> polygon) {
    std::vector<int> remaining(polygon.size()), triangles;
    std::iota(remaining.begin(), remaining.end(), 0);
    // IsEar expects counter-clockwise order. Only the list of indices is reversed, so the results
    // still refer to the caller's points.
    if (!TurnsCounterClockwise(polygon)) std::ranges::reverse(remaining);

    size_t tip = remaining.size() - 1, misses = 0;
    // A cut resets the misses. Two rounds without an ear end the loop, which would otherwise never
    // finish on a polygon that has none left.
    while (remaining.size() > 2 && misses < 2 * remaining.size()) {
        // After a cut, `tip` is the index of the point behind the removed one, so the next corner
        // tried is one further on. A regular hexagon thus loses points 0, 2 and 4 before the
        // triangle 5, 1, 3 remains, rather than becoming a fan around one point.
        const size_t before = tip < remaining.size() ? tip : 0;
        tip = (before + 1) % remaining.size();
        const std::array corner{remaining[before], remaining[tip], remaining[(tip + 1) % remaining.size()]};
        if (IsEar(polygon, corner, remaining)) {
            triangles.insert(triangles.end(), corner.begin(), corner.end());
            remaining.erase(remaining.begin() + static_cast<std::ptrdiff_t>(tip));
            misses = 0;
        } else {
            ++misses;
        }
    }
    // Turns each triangle from counter-clockwise to clockwise. The order of the triangles is
    // reversed as well.
    std::ranges::reverse(triangles);
    return triangles;
}

TriangulatedPolygon DrawMesh(std::span<const Vec2> polygon) {
    TriangulatedPolygon mesh{.triangles = Triangulate(polygon)};
    // The vertices keep the polygon's order, which the triangle indices rely on.
    for (const Vec2& point : polygon) mesh.vertices.emplace_back(point, 0);
    mesh.bounds = {Min(mesh.vertices), Max(mesh.vertices)};
    return mesh;
}

std::vector<Vec2> GetAutoUV(std::span<const Vec3> vertices) {
    // Only x and y count. In a shape from x = 2 to 6, a vertex at 3 gets 0.25.
    const Area around{Min(vertices), Max(vertices)};
    std::vector<Vec2> shares;
    for (const Vec3& vertex : vertices) shares.push_back(around.ShareAt(vertex));
    return shares;
}

}  // namespace tallivar
