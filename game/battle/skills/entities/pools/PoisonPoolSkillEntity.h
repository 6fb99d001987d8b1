#pragma once

#include "engine/core/Math.h"
#include "game/battle/skills/entities/SkillEntity.h"

namespace tallivar {

class Collider;
class SkillAbility;

// A pool that grows from a drop to its size.
class PoisonPoolSkillEntity final : public SkillEntity {
public:
    static void Describe(Fields<PoisonPoolSkillEntity>& f);

    float totalUpdateTime = 4;  // how long it grows
    Vec3 initialSize{0.1f, 1, 0.1f};
    Ref<Collider> collider;
    float colliderSourceRaidus = 1;  // when it is fully grown, before its scale

    using SkillEntity::Init;
    void Init(float size, SkillAbility* owner);
    float PoolSize() const { return poolSize_; }

private:
    void ReleaseUpdate() override;
    void Grow(float share);

    float poolSize_ = 1;
};

}  // namespace tallivar
