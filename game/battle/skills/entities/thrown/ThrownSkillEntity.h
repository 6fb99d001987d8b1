#pragma once

#include "engine/core/Math.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"
#include "game/common/Numerics.h"

namespace tallivar {

class SceneObject;

// Returns the velocity at `begin` with which an object reaches `end` after the given time. `verticalOffset` is subtracted from the height
// difference.
Vec3 LaunchVelocity(Vec3 begin, Vec3 end, Vec3 gravity, float time, float verticalOffset);

// A prop that is thrown in an arc. Its ability must call `SetThrowForce` before `SetTrans`.
class ThrownSkillEntity : public FlyingPropSkillEntity {
public:
    static void Describe(Fields<ThrownSkillEntity>& f);

    FloatNumeric arriveTime{1};
    float arriveVeriOffset = 0;

    void SetThrowForce(Vec3 begin, Vec3 end);
    Vec3 CurrentForce() const { return currentForce_; }

    using FlyingPropSkillEntity::SetTrans;
    void SetTrans(SceneObject& point) override;

protected:
    void Clear() override;

private:
    Vec3 Gravity() const;

    Vec3 currentForce_;
};

}  // namespace tallivar
