/*
 * Draws a strip of quads through the joints that a subclass supplies. The joints are cut off near
 * the camera, projected to pixels and only then widened to both sides, which makes the strip face
 * the camera. Neighbouring quads get the same two vertices at their common joint, so bends have no
 * gaps. The working lists are shared, so AddJoints must not draw another band.
 */
#include "engine/render/effects/Band.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/DrawList.h"

namespace tallivar {
namespace {

constexpr float nearestDepth = 0.5f;  // metres in front of the camera

// The offset from a joint to the band's left edge, in half widths. At sharp bends the band gets thinner, because it would otherwise form a
// spike.
Vec2 Mitre(Vec2 incoming, Vec2 outgoing) {
    // At a right-angled bend the dot product is 0.707, so the edge lies 1.41 half widths from the
    // joint. The minimum of 0.5 limits this to 2, reached at a turn of 120 degrees. At an open end
    // one heading is zero, and the larger dot product comes from the other one.
    const Vec2 along = Normalised(incoming + outgoing);
    return Vec2(-along.y, along.x) / std::max({glm::dot(along, incoming), glm::dot(along, outgoing), 0.5f});
}

Vertex EdgeOf(const SpritePart* part, Vec2 share) {
    return part ? part->At(part->box.At(share)) : Vertex{.place = PagePoint::FromShare({1, share.y})};
}

}  // namespace

// Temporary lists, shared by all bands because they are calculated one after another.
struct Band::Scratch {
    std::vector<Joint> joints;
    std::vector<Viewpoint::Spot> spots;
    std::vector<Quad> quads;
};

void Band::Describe(Fields<Band>& f) {
    f.Base<Visual>();
    f("picture", &Band::picture);
    f("glows", &Band::glows);
}

Bounds Band::BoundsAround(Bounds points, float width) const {
    // A mitre can reach 2 half widths from its joint, so the whole width is needed on each side.
    const Vec3 margin(width * UnitsPerMetre() * std::abs(GetObject().Scale().x));
    return {points.min - margin, points.max + margin};
}

// A point behind the camera has no position on the picture, so the band ends before it gets too close.
void Band::PullInFront(std::vector<Joint>& joints, const Viewpoint& view) {
    const auto depthOf = [&](const Joint& joint) { return view.Point(joint.position).z; };
    const auto isBehind = [&](const Joint& joint) { return depthOf(joint) < nearestDepth; };
    if (std::ranges::none_of(joints, isBehind)) return;

    const size_t count = joints.size();
    // New joints are appended behind the old ones, which are erased at the end. The loop works on
    // copies, because push_back may move the list's memory. The last joint is paired with itself
    // and so never adds a cut.
    for (size_t i = 0; i < count; ++i) {
        const Joint from = joints[i], to = joints[std::min(i + 1, count - 1)];
        if (!isBehind(from)) joints.push_back(from);
        if (isBehind(from) == isBehind(to)) continue;
        // Between depths 2 and -1 the share is 1.5 / 3 = 0.5, so the cut is in the middle.
        const float share = InverseLerp(depthOf(from), depthOf(to), nearestDepth);
        joints.push_back({Lerp(from.position, to.position, share), Lerp(from.width, to.width, share), Lerp(from.colour, to.colour, share)});
    }
    joints.erase(joints.begin(), joints.begin() + count);
}

void Band::WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    auto& [joints, spots, quads] = The<Scratch>();
    joints.clear();
    AddJoints(joints);
    PullInFront(joints, view);
    // Also ends here if the whole band is too close or behind the camera. Below, there is at least
    // one segment to take a heading from and to divide by.
    if (joints.size() < 2) return;

    spots.clear();
    for (const Joint& joint : joints) spots.push_back(view.SpotOf(joint.position));
    const size_t last = joints.size() - 1;
    const auto heading = [&](size_t from) { return Normalised(spots[from + 1].pixel - spots[from].pixel); };
    const bool closed = last > 1 && joints.front().position == joints.back().position;

    const Sprite* sprite = BaseMap() ? BaseMap() : picture.Get();
    const SpritePart* part = sprite && !sprite->Parts().empty() ? &sprite->Parts().front() : nullptr;
    const float halfUnit = 0.5f * UnitsPerMetre() * std::abs(GetObject().Scale().x);
    const float smoothing = part ? 0 : 0.5f;  // pixels

    quads.resize(last);
    Vec2 incoming = closed ? heading(last - 1) : Vec2();
    for (size_t i = 0; i <= last; ++i) {
        const Vec2 outgoing = i < last ? heading(i) : closed ? heading(0) : Vec2();
        // In the world at scale 1, a width of 0.2 at 100 pixels per unit gives 10 pixels to each
        // side, plus half a pixel for a plain band.
        const Vec2 side = Mitre(std::exchange(incoming, outgoing), outgoing) * (joints[i].width * halfUnit * spots[i].scale + smoothing);

        const float along = static_cast<float>(i) / last;
        Vertex right = EdgeOf(part, {along, 0}), left = EdgeOf(part, {along, 1});
        right.position = spots[i].pixel - side;
        left.position = spots[i].pixel + side;
        right.colour = left.colour = joints[i].colour.Packed();
        right.free = left.free = glows ? 255 : 0;
        // Each inner joint starts one quad and ends the one before; the first and last joints each
        // belong to a single quad.
        if (i < last) std::tie(quads[i][0], quads[i][1]) = std::pair(right, left);
        if (i > 0) std::tie(quads[i - 1][3], quads[i - 1][2]) = std::pair(right, left);
    }

    // Comes after the early return, so a band without quads leaves the list's material and DrawRow
    // unchanged.
    BeginInPixels(list, view, tint);
    list.Add(quads);
}

}  // namespace tallivar
