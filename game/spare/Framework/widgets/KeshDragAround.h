#pragma once

#include "game/spare/Framework/widgets/KeshDragInput.h"

namespace tallivar {

// Converts a drag into an angle around an anchor, as for a dial or an aiming stick. The angle is 0 to the right and 90 above.
class KeshDragAround : public KeshDragInput {
public:
    // The centre of the rotation. The default is its own object.
    Ref<SceneObject> aroundAnchor;
    float offsetAngleZ = 0;
    // Whether a drag continues from `CurrentAngle`, wherever the dial is grabbed, instead of jumping to the finger.
    bool fixAngle = true;

    // Returns the finger's angle around the anchor, within [0, 360): as `OnDragAngleMoveHandle` receives it, or reduced by `offsetAngle`.
    float GetAngle(Vec2 fingerPos) const { return GetAngle(fingerPos, grip_); }
    float GetAngle(Vec2 fingerPos, float offsetAngle) const;

    static void Describe(Fields<KeshDragAround>& f);

protected:
    // Called during a drag with the finger's angle around the anchor, in degrees. With `fixAngle`, a move gets `CurrentAngle` plus the
    // angle by which the finger has turned since the beginning. `count` increases when the angle passes zero clockwise, and decreases the
    // other way.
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
