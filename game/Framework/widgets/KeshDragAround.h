#pragma once

#include "game/Framework/widgets/KeshDragInput.h"

namespace tallivar {

// Turns a drag into an angle about an anchor, as on a dial or an aiming stick: 0 with the finger to the right of it, 90 above.
class KeshDragAround : public KeshDragInput {
public:
    // Its own object, unless another is named.
    Ref<SceneObject> aroundAnchor;
    float offsetAngleZ = 0;
    // The angle goes on from CurrentAngle, wherever the dial is gripped, instead of jumping to the finger.
    bool fixAngle = true;

    // Within [0, 360), less the grip of the drag under way, or less another angle.
    float GetAngle(Vec2 fingerPos) const { return GetAngle(fingerPos, grip_); }
    float GetAngle(Vec2 fingerPos, float offsetAngle) const;

    static void Describe(Fields<KeshDragAround>& f);

protected:
    // The count rises each time the angle passes zero clockwise, and falls the other way. Begin and end get the finger's own angle.
    virtual void OnDragAngleBeginHandle(float angle, int count) {}
    virtual void OnDragAngleMoveHandle(float angle, int count) {}
    virtual void OnDragAngleEndHandle(float angle, int count) {}
    virtual float CurrentAngle() const { return 0; }

    void OnDragBeginHandle(Vec2 fingerPos, Vec2 startPos) override;
    void OnDragMoveHandle(Vec2 fingerPos, Vec2 delta) override;
    void OnDragEndHandle(Vec2 fingerPos) override;

private:
    float grip_ = 0, lastAngle_ = 0;
    int aroundCount_ = 0;
};

}  // namespace tallivar
