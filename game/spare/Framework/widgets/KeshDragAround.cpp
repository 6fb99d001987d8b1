/*
 * Turns the finger's position into an angle around the anchor and counts how often that angle
 * passes zero. The start of a drag works out a grip; each move subtracts it and compares the
 * result with the previous angle to update the count, and the end clears it.
 */
#include "game/spare/Framework/widgets/KeshDragAround.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/geometry/Angles.h"

namespace tallivar {
namespace {

bool IsJustPastZero(float angle) { return angle <= 90; }
bool IsJustBeforeZero(float angle) { return angle >= 300; }

}  // namespace

void KeshDragAround::Describe(Fields<KeshDragAround>& f) {
    f.Base<KeshDragInput>();
    f("offsetAngleZ", &KeshDragAround::offsetAngleZ);
    f("aroundAnchor", &KeshDragAround::aroundAnchor);
    f("fixAngle", &KeshDragAround::fixAngle);
}
REGISTER(KeshDragAround);

float KeshDragAround::GetAngle(Vec2 fingerPos, float offsetAngle) const {
    const SceneObject& anchor = aroundAnchor ? *aroundAnchor : GetObject();
    return RotationBetween360(PointToAnger(GetWorldPos(fingerPos), anchor.Position()) + offsetAngleZ - offsetAngle);
}

void KeshDragAround::OnDragBeginHandle(Vec2 fingerPos, Vec2) {
    const float angle = GetAngle(fingerPos, 0);
    // A finger at 100 on a dial at 30 gives a grip of 70, so moving to 120 yields 50.
    grip_ = fixAngle ? angle - CurrentAngle() : 0;
    lastAngle_ = GetAngle(fingerPos);
    aroundCount_ = 0;
    OnDragAngleBeginHandle(angle, 0);
}

void KeshDragAround::OnDragMoveHandle(Vec2 fingerPos, Vec2) {
    const float angle = GetAngle(fingerPos);
    // Starting at zero doesn't count as passing it.
    if (lastAngle_ > 0 && IsJustPastZero(lastAngle_) && IsJustBeforeZero(angle)) ++aroundCount_;
    if (IsJustBeforeZero(lastAngle_) && IsJustPastZero(angle)) --aroundCount_;
    lastAngle_ = angle;
    OnDragAngleMoveHandle(angle, aroundCount_);
}

void KeshDragAround::OnDragEndHandle(Vec2 fingerPos) {
    // Cleared first, so the end hook gets the finger's own angle, like the begin hook.
    grip_ = 0;
    OnDragAngleEndHandle(GetAngle(fingerPos), aroundCount_);
}

}  // namespace tallivar
