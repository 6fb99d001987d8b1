/*
 * Implements projectiles that fly without gravity, and what happens when they hit something.
 * SteeredPropSkillEntity prepares the body of a contained character in Init and turns gravity off
 * in ReleaseEnter. ShotBulletSkillEntity adds the straight flight and the feedback for hits on
 * things that can't be damaged. A subclass carries a second entity, which it loads in Init,
 * releases in ReleaseEnd and gives back in RecoverAsset.
 */
#include "game/battle/skills/entities/shots/ShotBulletSkillEntity.h"

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/feedback/BodyExtra.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/battle/hit/feedback/SourceExtra.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/entities/SecondEntity.h"
#include "game/common/Marks.h"

namespace tallivar {
namespace {

class AgentAttack1SkillEntity final : public ShotBulletSkillEntity {
public:
    static void Describe(Fields<AgentAttack1SkillEntity>& f) {
        f.Base<ShotBulletSkillEntity>();
        f("pierceble", &AgentAttack1SkillEntity::pierceble_);
    }

private:
    bool pierceble_ = false;
};
REGISTER(AgentAttack1SkillEntity);

// Releases another entity where this one hits something, but not if its lifetime runs out.
class ShotBulletEndToReleaseSkillEntity final : public ShotBulletSkillEntity {
public:
    static void Describe(Fields<ShotBulletEndToReleaseSkillEntity>& f) {
        f.Base<ShotBulletSkillEntity>();
        f("entityID", &ShotBulletEndToReleaseSkillEntity::entityID_).Mark(SkillEntityId);
    }

    void Init(SkillAbility* owner, bool needCopyTag) override {
        ShotBulletSkillEntity::Init(owner, needCopyTag);
        releaseEntity_.Load(entityID_, *this);
    }

    void ReleaseEnd() override {
        // When the lifetime runs out, OnTimeUp calls RecoverAsset instead of ReleaseEnd, so the
        // second entity isn't released then.
        releaseEntity_.Release(*this);
        ShotBulletSkillEntity::ReleaseEnd();
    }

    void RecoverAsset() override {
        releaseEntity_.GiveBack();
        ShotBulletSkillEntity::RecoverAsset();
    }

private:
    std::string entityID_;
    SecondEntity releaseEntity_;
};
REGISTER(ShotBulletEndToReleaseSkillEntity);

}  // namespace

void SteeredPropSkillEntity::Describe(Fields<SteeredPropSkillEntity>& f) {
    f.Base<FlyingPropSkillEntity>();
    f("artAsset", &SteeredPropSkillEntity::artAsset);
    f("selfTotal", &SteeredPropSkillEntity::selfTotal);
}

void SteeredPropSkillEntity::Init(SkillAbility* owner, bool needCopyTag) {
    FlyingPropSkillEntity::Init(owner, needCopyTag);
    // The contained character is optional, and so is its manager. Without them there is no body to
    // prepare.
    if (selfTotal && selfTotal->battleObjectManager) selfTotal->battleObjectManager->BodyListInit();
}

void SteeredPropSkillEntity::ReleaseEnter() {
    // Gravity has to be off before the base class starts the flight, or the projectile could begin
    // to fall.
    if (motor) motor->useCustomGravity = false;
    FlyingPropSkillEntity::ReleaseEnter();
}

void ShotBulletSkillEntity::Describe(Fields<ShotBulletSkillEntity>& f) {
    f.Base<SteeredPropSkillEntity>();
    f.Operation("OnHit", &ShotBulletSkillEntity::OnHit);
}
REGISTER(ShotBulletSkillEntity);

// Nothing steers here: the projectile is turned to the velocity that it already has, and then it
// ages.
void ShotBulletSkillEntity::Fly() {
    TurnToVelocity();
    GrowOlder();
}

void ShotBulletSkillEntity::OnHit(Ref<Collider> hit) {
    // Hits on something that can be damaged get no feedback from here. A null `hit` passes, and
    // the feedback then appears at the projectile's own position.
    if (hit && hit->GetObject().InParents<BeDamagedBattleComponent>()) return;
    auto* feedback = (validTrigger ? validTrigger->GetObject() : GetObject()).InChildren<DamageExtra>();
    if (!feedback) return;

    const Vec3 position = GetObject().Position();
    const auto* volume = hit ? hit->GetObject().InParents<BattleObjectTrigger>() : nullptr;
    // If the collider belongs to another volume, that volume may describe its surface. Otherwise
    // the material and the effect pair keep their defaults.
    const auto* surface = volume ? volume->GetObject().InChildren<BeDamagedExtra>() : nullptr;
    // For a collider whose bounds run from x = 2 to x = 4 and a projectile at x = 1, the feedback
    // appears at x = 2. Its scale is the caster's, or that of the feedback object if there is no
    // caster.
    Meeting meeting{.position = hit ? hit->NearestPointOnBounds(position) : position,
                    .scale = (Caster() ? Caster()->GetObject() : feedback->GetObject()).Scale()};
    if (surface) {
        meeting.material = surface->hitMaterialID;
        meeting.fxPair = surface->fxPair;
    }
    feedback->Show(meeting);
}

}  // namespace tallivar
