/*
 * Builds a curved band as a mesh. `Refresh` settles the number of segments and the arc's length,
 * `PlaceVertices` puts pairs of points along the arc, and `WriteQuads` cuts the band into quads
 * whose corners `VertexAt` interpolates between those pairs. The steps depend on this order,
 * because the quads read the points that were just placed, and both need the same segment count.
 */
#include "game/spare/presentation/staging/PolygonMesh.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"

namespace tallivar {

ENUM_NAMES(PolygonMesh::DrawMode, Simple, Tiled);

void PolygonMesh::Describe(Fields<PolygonMesh>& f) {
    f.Base<FlatVisual>();
    f("picture", &PolygonMesh::picture);
    f("drawMode", &PolygonMesh::drawMode);
    f("color", &PolygonMesh::color);
    f("width", &PolygonMesh::width);
    f("length", &PolygonMesh::length);
    f("useSpace", &PolygonMesh::useSpace);
    f("count", &PolygonMesh::count);
    f("spaceLength", &PolygonMesh::spaceLength);
    f("centerPoint", &PolygonMesh::centerPoint);
}
REGISTER(PolygonMesh);

Vec2 PolygonMesh::CenterPos() const {
    return centerPoint ? Vec2(centerPoint->Position()) : Vec2(GetObject().Position()) - Vec2(0, width / 2);
}

Vec2 PolygonMesh::CenterTransPos() const { return centerPoint ? Vec2(GetObject().ToLocal(centerPoint->Position())) : Vec2(0, -width / 2); }

float PolygonMesh::CenterRadius() const { return glm::distance(Vec2(GetObject().Position()), CenterPos()); }

// Arc length divided by radius is the angle in radians. By default the centre is 5 below the
// object, so a length of 15 covers 3 radians, about 172 degrees. A radius of 0 gives 0 instead of
// a division by zero.
float PolygonMesh::CenterAngle(float arcLength) const { return CenterRadius() > 0 ? Degrees(arcLength / CenterRadius()) : 0; }

void PolygonMesh::Refresh() {
    constexpr int mostSegments = 1000;
    const bool isSpaced = useSpace && spaceLength > 0;
    const int segments = Clamp(isSpaced ? RoundToInt(length / spaceLength) : count, 1, mostSegments);
    // With spacing, the arc becomes a whole number of spaces: a length of 15.2 with spaces of 0.5
    // gives 30 segments and an arc of 15. The limits on the segments therefore limit the arc as
    // well.
    const float arcLength = isSpaced ? spaceLength * segments : length;
    PlaceVertices(segments, arcLength);
    WriteQuads(segments, arcLength);
    Show(band_);
}

void PolygonMesh::PlaceVertices(int segments, float arcLength) {
    const Vec3 centre(CenterPos(), GetObject().Position().z), toObject = GetObject().Position() - centre;
    const float angle = CenterAngle(arcLength);
    vertices_.clear();
    // One more pair than there are segments, as both ends need one. The angle runs from plus half
    // to minus half, which leaves the object in the middle of the arc.
    for (int i = 0; i <= segments; ++i) {
        const Vec2 middle = GetObject().ToLocal(centre + AngleAxis(angle / 2 - angle * i / segments, {0, 0, 1}) * toObject);
        const Vec2 outwards = Normalised(middle - CenterTransPos()) * (width / 2);
        // `VertexAt` relies on this order: the outer point has the even index, the inner one the
        // odd.
        vertices_.insert(vertices_.end(), {Vec3(middle + outwards, 0), Vec3(middle - outwards, 0)});
    }
}

// A drawing shares its page with others and can't repeat by itself, so the band is cut wherever a repetition or a segment ends.
void PolygonMesh::WriteQuads(int segments, float arcLength) {
    // Without a usable picture the band is treated as stretched, so the picture's size isn't
    // needed below.
    const bool isTiled = drawMode == DrawMode::Tiled && picture && !picture->Frame().Empty();
    const Vec2 repeats = isTiled ? Vec2(arcLength, width) * drawingUnitsPerMetre / picture->Size() : Vec2(1);
    const float perSegment = repeats.x / segments;

    std::vector<Quad>& quads = band_->Edit();
    quads.clear();
    for (int segment = 0; segment < segments; ++segment) {
        const float end = perSegment * (segment + 1);
        // Each step goes to the next whole repetition. With 2.5 repetitions over 2 segments, the
        // first is cut into 0 to 1 and 1 to 1.25, the second into 1.25 to 2 and 2 to 2.5.
        for (float u = perSegment * segment; u < end; u = std::floor(u) + 1) {
            for (float v = 0; v < repeats.y; ++v) {
                const Vec2 repeat(std::floor(u), v), low(u, v), high = glm::min(repeat + 1.f, Vec2(end, repeats.y));
                // The first argument turns repetitions into segments along the band and a share
                // across it. The second is the place within one repetition, from 0 to 1.
                const auto corner = [&](Vec2 point) { return VertexAt(point / repeats * Vec2(segments, 1), point - repeat); };
                quads.push_back({corner(low), corner({low.x, high.y}), corner(high), corner({high.x, low.y})});
            }
        }
    }
}

// On the band, x counts segments, and y runs from 0 on the inside to 1 on the outside.
Vertex PolygonMesh::VertexAt(Vec2 onBand, Vec2 onPicture) const {
    // The far end of the band has x equal to the number of segments, so it is assigned to the last
    // segment, with a share of 1. This needs at least two pairs of points, which the minimum of
    // one segment ensures.
    const size_t segment = std::min(static_cast<size_t>(onBand.x), vertices_.size() / 2 - 2);
    const auto across = [&](size_t point) { return Lerp(vertices_[2 * point + 1], vertices_[2 * point], onBand.y); };

    Vertex vertex;
    if (picture && !picture->Parts().empty()) {
        const SpritePart& part = picture->Parts().front();
        vertex = part.At(part.box.Within(picture->Frame()).At(onPicture));
    }
    vertex.position = Lerp(across(segment), across(segment + 1), onBand.x - segment);
    vertex.colour = color.Packed();
    return vertex;
}

}  // namespace tallivar
