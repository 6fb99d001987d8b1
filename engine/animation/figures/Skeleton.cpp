/*
 * Looks up the named things of a skeleton and turns a pose into one transform for each bone.
 * FindBone and FindPoint both build on FindDrawing, because bones have no names of their own: a
 * bone's number is also the number of its drawing. Stand reads the bones and the pose, and writes
 * into the caller's span, which needs room for as many transforms as there are bones.
 */
#include "engine/animation/figures/Skeleton.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/figures/Pose.h"
#include "engine/render/Sprite.h"

namespace tallivar {
namespace {

template <class T>
const T* Named(const std::vector<T>& list, std::string_view name) {
    const auto found = std::ranges::find(list, name, &T::name);
    return found == list.end() ? nullptr : &*found;
}

// Cosine and sine. A crowd has thousands of bones, and most angles are so small that a short series is accurate to a millionth.
Vec2 Heading(float degrees) {
    const float x = Radians(degrees);
    if (std::abs(degrees) > 60) return {std::cos(x), std::sin(x)};
    const float xx = x * x;
    return {1 - xx * (1.f / 2 - xx * (1.f / 24 - xx * (1.f / 720 - xx * (1.f / 40320)))),
            x - x * xx * (1.f / 6 - xx * (1.f / 120 - xx * (1.f / 5040 - xx * (1.f / 362880))))};
}

Affine Joint(Vec2 pivot, const Pose::Bone& bone) {
    const Vec2 heading = Heading(bone.turn);
    Affine joint{heading * bone.scale.x, Vec2(-heading.y, heading.x) * bone.scale.y};
    // Puts the pivot at pivot + move whatever the turn and scale. With the pivot at (0, 1), no
    // move and a turn of 90 degrees, Direction gives (-1, 0), the origin becomes (1, 1), and the
    // joint stays at (0, 1).
    joint.origin = pivot + bone.move - joint.Direction(pivot);
    return joint;
}

}  // namespace

int Skeleton::FindDrawing(std::string_view name) const {
    const Drawing* drawing = Named(drawings_, name);
    return drawing ? static_cast<int>(drawing - drawings_.data()) : none;
}

int Skeleton::FindBone(std::string_view name) const {
    const int drawing = FindDrawing(name);
    // The comparison is signed, so none, which is -1, passes through unchanged.
    return drawing < std::ssize(bones_) ? drawing : none;
}

std::optional<FigurePoint> Skeleton::FindPoint(std::string_view name) const {
    // Without a dot, find gives npos and the whole name is the part.
    const int drawing = FindDrawing(name.substr(0, name.find('.')));
    const int bone = drawing == none ? none : drawings_[drawing].bone;
    if (bone == none) return std::nullopt;
    if (name == drawings_[drawing].name) return FigurePoint{bone, bones_[bone].pivot};

    const std::optional<Vec2> mark = sprite_->Point(name);
    return mark ? std::optional(FigurePoint{bone, *mark / drawingUnitsPerMetre}) : std::nullopt;
}

const FigureAnimation* Skeleton::FindAnimation(std::string_view name) const { return Named(animations_, name); }

const FigureSkin* Skeleton::FindSkin(std::string_view name) const { return Named(skins_, name); }

void Skeleton::Stand(const Pose& pose, float xScale, std::span<Affine> stands) const {
    // In two passes, because this is faster than calculating each joint right after its parent.
    const Affine whole{{xScale, 0}};
    for (size_t i = 0; i < bones_.size(); ++i) stands[i] = Joint(bones_[i].pivot, pose.bones[i]);
    // The parent's entry is already complete here, because parents have lower numbers.
    for (size_t i = 0; i < bones_.size(); ++i) stands[i] = (bones_[i].parent == none ? whole : stands[bones_[i].parent]) * stands[i];
}

}  // namespace tallivar
