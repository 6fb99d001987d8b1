// Move components that follow the record's `bindTransform`. They end the projectile when that object is destroyed or inactive.
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/moves/Move.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

namespace {

class BoundMove : public Move {
protected:
    // Returns the current position relative to the object.
    virtual Vec3 Offset() const = 0;
    virtual void GoTo(Vec3 place, float deltaTime) { SetPosition(place); }

private:
    void Begin() override {
        if (data_.bindTransform) GoTo(data_.bindTransform->Position() + Offset(), 0);
    }

    void Advance(float deltaTime) override {
        if (const SceneObject* bound = BoundOrEnd()) GoTo(bound->Position() + Offset(), deltaTime);
    }
};

// Stays at the object's position.
class Move_FollowTrans final : public BoundMove {
    Vec3 Offset() const override { return {}; }
};
REGISTER(Move_FollowTrans);

// Orbits the object.
class Move_RotateTrans final : public BoundMove {
    Vec3 Offset() const override {
        const float angle = data_.startTimeElapsed + data_.index * data_.multiStartAngleDelta + data_.rotateAngleSpeed * elapsed_;
        const float swell = data_.rotateCurve.Empty() || data_.lifeTime <= 0 ? 1 : data_.rotateCurve.Evaluate(elapsed_ / data_.lifeTime);
        return RotateAroundYAxis({data_.rotateRadiusValue * swell, 0, 0}, angle);
    }

    void GoTo(Vec3 place, float deltaTime) override {
        const Vec3 from = Position(), to = Speed() > 0 ? MoveTowards(from, place, Speed() * deltaTime) : place;
        SetPosition(to);
        if (deltaTime > 0) Projectile().SetMoveDir(to - from);
    }
};
REGISTER(Move_RotateTrans);

// Keeps a distance from the object, in a direction that rotates like the hand of a clock.
class Move_RotateByMoveDir final : public BoundMove {
    Vec3 Direction() const { return RotateAroundYAxis(Normalised(data_.Direction), data_.rotateAngleSpeed * elapsed_); }
    Vec3 Offset() const override { return Direction() * data_.startOffset; }

    void GoTo(Vec3 place, float) override {
        SetPosition(place);
        Projectile().SetMoveDir(Direction());
    }
};
REGISTER(Move_RotateByMoveDir);

}  // namespace

}  // namespace tallivar
