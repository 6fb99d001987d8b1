#pragma once

#include "engine/core/Math.h"
#include "game/battle/skills/entities/SkillEntity.h"

namespace tallivar {

class Collider;
class SkillAbility;

// A pool that grows from a drop to its full size.
class PoisonPoolSkillEntity final : public SkillEntity {
public:
    static void Describe(Fields<PoisonPoolSkillEntity>& f);

    float totalUpdateTime = 4;  // seconds in which the pool grows to its full size
    Vec3 initialSize{0.1f, 1, 0.1f};
    Ref<Collider> collider;
    float colliderSourceRaidus = 1;  // radius of the collider at full size, before scaling

    using SkillEntity::Init;
    void Init(float size, SkillAbility* owner);
    float PoolSize() const { return poolSize_; }

private:
    void ReleaseUpdate() override;
    void Grow(float share);

    float poolSize_ = 1;
};

}  // namespace tallivar
