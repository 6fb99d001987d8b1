// The transform of scene objects. World poses are computed when they are first needed.
#include "engine/core/The.h"
#include "engine/core/scene/MovedList.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// Divides axis by axis and takes the axis from whereZero where the divisor is 0: (6, 4, 5) by (2,
// 0, 5) with whereZero (1, 1, 1) gives (3, 1, 1).
Vec3 Divided(Vec3 value, Vec3 by, Vec3 whereZero) {
    for (int axis = 0; axis < 3; ++axis) value[axis] = by[axis] == 0 ? whereZero[axis] : value[axis] / by[axis];
    return value;
}

}  // namespace

void SceneObject::SetLocalPosition(Vec3 position) {
    // Writing the current position again is no move, and the keeper doesn't hear of it.
    if (position == LocalPosition()) return;
    localPosition_ = position;
    NoteMoved();
    if (keeper_) keeper_->OnPositionWritten(position);
}

void SceneObject::SetLocalRotation(Quat rotation) {
    if (std::exchange(localRotation_, rotation) != rotation) NoteMoved();
}

void SceneObject::SetLocalScale(Vec3 scale) {
    if (std::exchange(localScale_, scale) != scale) NoteMoved();
}

void SceneObject::SetPosition(Vec3 position) { SetLocalPosition(parent_ ? parent_->ToLocal(position) : position); }

// Conjugating a unit quaternion inverts it. Under a parent turned by 90° about z, a world turn of
// 120° about z becomes a local one of 30°.
void SceneObject::SetRotation(Quat rotation) { SetLocalRotation(parent_ ? glm::conjugate(parent_->Rotation()) * rotation : rotation); }

// On an axis where the parent's scale is 0, no local scale could give the wanted one, so the old
// value stays.
void SceneObject::SetScale(Vec3 scale) { SetLocalScale(parent_ ? Divided(scale, parent_->Scale(), localScale_) : scale); }

Vec3 SceneObject::ToLocal(Vec3 worldPoint) const {
    const Vec3 inParent = parent_ ? parent_->ToLocal(worldPoint) : worldPoint;
    const Vec3 offset = inParent - LocalPosition();
    // A shortcut for the common case: most parents only group their children, and this runs for every physics step of a body.
    if (localRotation_ == Quat() && localScale_ == Vec3(1)) return offset;
    // Undoes position, rotation and scale in the reverse order of RenewWorld. With position (1, 0,
    // 0), no rotation and scale 2, the point (5, 0, 0) becomes (2, 0, 0).
    return Divided(glm::conjugate(localRotation_) * offset, localScale_, Vec3(0));
}

void SceneObject::SetPositionKeeper(PositionKeeper* keeper) {
    // Read before keeper_ changes, so that the position valid until now is the one stored.
    localPosition_ = LocalPosition();
    keeper_ = keeper;
    NoteMoved();
}

void SceneObject::RenewWorld() const {
    const glm::mat3 turn = glm::mat3_cast(localRotation_);
    // Scaling the columns of the rotation matrix applies the scale first, then the rotation, then
    // the position.
    const Mat4 local(Vec4(turn[0] * localScale_.x, 0), Vec4(turn[1] * localScale_.y, 0), Vec4(turn[2] * localScale_.z, 0),
                     Vec4(LocalPosition(), 1));
    if (parent_) {
        const Pose& above = parent_->World();
        world_ = {above.matrix * local, above.rotation * localRotation_, above.scale * localScale_};
    } else {
        world_ = {local, localRotation_, localScale_};
    }
    worldIsStale_ = false;
}

void SceneObject::MarkStale() {
    worldIsStale_ = true;
    // True if at least one bit of followedBy_ is missing from listedIn_: 0b11 against 0b01 leaves
    // 0b10, so the object is entered.
    if (followedBy_ & ~listedIn_) MovedList::Enter(*this);
    for (SceneObject* child : children_) child->NoteMoved();
}

}  // namespace tallivar
