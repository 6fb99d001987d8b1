/*
 * Moves an object along a list of points. `HeadFor` chooses a point, `OnFrame` approaches it, and
 * `Arrive` chooses the next one or ends the path, depending on `type`. While `point_` is null,
 * nothing moves.
 */
#include "game/spare/Framework/components/TransMoveWithPath.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

// The distance at which a point counts as reached: in metres, or as a fraction of the whole way to it.
constexpr float nearDistance = 0.1f, nearShare = 0.01f;

}  // namespace

void TransMoveWithPath::Describe(Fields<TransMoveWithPath>& f) {
    f("type", &TransMoveWithPath::type);
    f("pathArr", &TransMoveWithPath::pathArr);
    f("speed", &TransMoveWithPath::speed);
    f("onMoveOver", &TransMoveWithPath::onMoveOver);
    f.Operation("StartMove", &TransMoveWithPath::StartMove);
}
REGISTER(TransMoveWithPath);

void TransMoveWithPath::StartMove() {
    backwards_ = false;
    HeadFor(0);
}

void TransMoveWithPath::HeadFor(size_t index) {
    index_ = index;
    // The index counts in the direction of travel: with three points, index 0 is the last point on
    // the way back. An index past the end, as with an empty path, stops the movement.
    point_ = index < pathArr.size() ? pathArr[backwards_ ? pathArr.size() - 1 - index : index] : nullptr;
    if (point_) wholeDistance_ = glm::distance(GetObject().Position(), point_->Position());
}

void TransMoveWithPath::OnFrame() {
    if (!point_) return;
    const Vec3 goal = point_->Position();
    const Vec3 place = Lerp(GetObject().Position(), goal, speed * Time::Delta());
    const float left = glm::distance(place, goal);
    // Each frame covers only a share of the rest, so the goal might never be met exactly. A way of
    // 50 m ends below 0.5 m; for ways under 10 m the fixed 0.1 m decides.
    const bool isThere = left <= nearDistance || left < wholeDistance_ * nearShare;
    GetObject().SetPosition(isThere ? goal : place);
    if (isThere) Arrive();
}

void TransMoveWithPath::Arrive() {
    if (index_ + 1 < pathArr.size()) return HeadFor(index_ + 1);
    switch (type) {
        case MoveType::Loop: return HeadFor(0);
        // Index 0 of the new direction is the point just reached, so it is skipped.
        case MoveType::Pingpong: backwards_ = !backwards_; return HeadFor(1);
        // Cleared before the event, so that a listener can call `StartMove` again without its new
        // point being erased.
        case MoveType::Once: point_ = nullptr; return onMoveOver.Raise();
    }
}

}  // namespace tallivar
