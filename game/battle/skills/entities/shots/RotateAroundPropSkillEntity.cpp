#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/entities/Aiming.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/entities/shots/ShotBulletSkillEntity.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {
namespace {

// Orbits the caster at a distance that follows a curve over the entity's lifetime. The angle at which it starts is the attachment point's
// own rotation. Its right axis always points away from the caster.
class RotateAroundPropSkillEntity final : public SteeredPropSkillEntity {
public:
    static void Describe(Fields<RotateAroundPropSkillEntity>& f) {
        f.Base<SteeredPropSkillEntity>();
        f("rotationSpeed", &RotateAroundPropSkillEntity::rotationSpeed_);
        f("radius", &RotateAroundPropSkillEntity::radius_);
    }

    void SetTrans(SceneObject& point, Vec3) override {
        SkillEntityBase::SetTrans(point);
        startAngle_ = point.LocalAngles().y;
    }

    void ReleaseEnter() override {
        timeElapsed_ = 0;
        Orbit();
        SteeredPropSkillEntity::ReleaseEnter();
    }

private:
    void Fly() override {
        Orbit();
        GrowOlder();
    }

    void Orbit() {
        if (!Caster()) return;
        timeElapsed_ += Time::Delta();
        const float distance = radius_.Evaluate(InverseLerp(0, dieTime.FinalValue(), timeElapsed_));
        const Vec3 outwards = RotateAroundYAxis({0, 0, 1}, startAngle_ + rotationSpeed_ * timeElapsed_);
        const Vec3 goal = Caster()->Position() + outwards * distance;
        GetObject().SetPosition(MoveTowards(GetObject().Position(), goal, speed.FinalValue() * Time::Delta()));
        GetObject().SetRotation(RotationWithRight(outwards));
    }

    float rotationSpeed_ = 360;  // degrees per second
    Curve radius_;
    float startAngle_ = 0, timeElapsed_ = 0;
};
REGISTER(RotateAroundPropSkillEntity);

}  // namespace
}  // namespace tallivar
