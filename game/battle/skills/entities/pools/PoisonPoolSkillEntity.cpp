/*
 * Grows a pool from `initialSize` to its full size, with one share of the elapsed time driving
 * both the object's scale and the collider's radius. The water entity beside it doesn't grow by
 * itself: its release resets the scale to 1, so `Scale` has to be called afterwards.
 */
#include "game/battle/skills/entities/pools/PoisonPoolSkillEntity.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/assets/Loan.h"

namespace tallivar {
namespace {

class PoisonWaterSkillEntity final : public SkillEntity {
public:
    void Scale(float size) { GetObject().SetLocalScale({size, 1, size}); }

    void ReleaseEnter() override {
        Scale(1);
        SkillEntity::ReleaseEnter();
    }
};
REGISTER(PoisonWaterSkillEntity);

}  // namespace

void PoisonPoolSkillEntity::Describe(Fields<PoisonPoolSkillEntity>& f) {
    f.Base<SkillEntity>();
    f("totalUpdateTime", &PoisonPoolSkillEntity::totalUpdateTime);
    f("initialSize", &PoisonPoolSkillEntity::initialSize);
    f("collider", &PoisonPoolSkillEntity::collider);
    f("colliderSourceRaidus", &PoisonPoolSkillEntity::colliderSourceRaidus);
}
REGISTER(PoisonPoolSkillEntity);

void PoisonPoolSkillEntity::Init(float size, SkillAbility* owner) {
    Init(owner, true);
    poolSize_ = size;
    // Has to follow the base `Init`, which restores the authored scale.
    Grow(0);
}

// The last update always sets the full size, so that the result doesn't depend on the frame rate.
void PoisonPoolSkillEntity::ReleaseUpdate() {
    const Loan self(this);
    const bool wasGrowing = CurrentTime() <= totalUpdateTime;
    SkillEntity::ReleaseUpdate();
    // If the pool has returned to its store, its scale is already reset and must stay so.
    // `wasGrowing` is from before the update, so a step from 3.9 to 4.1 of 4 seconds still sets a
    // share of 1.
    if (self && wasGrowing) Grow(totalUpdateTime > 0 ? Clamp01(CurrentTime() / totalUpdateTime) : 1);
}

void PoisonPoolSkillEntity::Grow(float share) {
    GetObject().SetLocalScale(Lerp(initialSize, Vec3(poolSize_, 1, poolSize_), share));
    if (collider) collider->SetRadius(share * colliderSourceRaidus);
}

}  // namespace tallivar
