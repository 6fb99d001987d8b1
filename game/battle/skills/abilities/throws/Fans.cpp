// Abilities that release several projectiles at once, or aim before their release.
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/senses/SteerableDetections.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/battle/skills/abilities/throws/AimTarget.h"
#include "game/battle/skills/abilities/throws/ReleaseFlyPropSkillAbility.h"
#include "game/battle/skills/entities/Aiming.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"
#include "game/battle/skills/entities/LoadBoundEntity.h"
#include "game/common/Numerics.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {
namespace {

// Releases one projectile straight ahead, and pairs of others to both sides.
class ReleaseMultiFlyPropSkillAbility : public ReleaseFlyPropSkillAbility {
public:
    static void Describe(Fields<ReleaseMultiFlyPropSkillAbility>& f) {
        f.Base<ReleaseFlyPropSkillAbility>();
        f("extraBulletNum", &ReleaseMultiFlyPropSkillAbility::pairCount_);
        f("extraBulletInterval", &ReleaseMultiFlyPropSkillAbility::anglesApart_);
    }

    void ReleaseEnter(const SkillArgs& args) override {
        // The main projectile leaves before the point is turned by this method, so it flies along
        // the middle of the fan.
        ReleaseFlyPropSkillAbility::ReleaseEnter(args);
        SceneObject& point = ReleasePoint(*this);
        const TurnedPoint turned(point);
        for (int pair = 1; pair <= pairCount_.FinalValue(); ++pair) {
            for (const float side : {1.f, -1.f}) {
                // TurnBy starts from the rotation that `turned` saved, so the angles don't add up
                // from one projectile to the next. With 2 pairs and 30 degrees the extra
                // projectiles leave at +30, -30, +60 and -60, five in all with the main one.
                turned.TurnBy(anglesApart_ * (side * pair));
                ReleaseEntity(total.Get(), LoadBoundEntity(EntityID(), this), point);
            }
        }
    }

private:
    IntNumeric pairCount_{2};
    Vec3 anglesApart_{0, 30, 0};
};
REGISTER(ReleaseMultiFlyPropSkillAbility);

// Releases a fan of projectiles, centred on the direction to the AI's target, or otherwise on the attachment point's right axis.
class ReleaseBarrageSkillAbility final : public ReleaseFlyPropSkillAbility {
public:
    static void Describe(Fields<ReleaseBarrageSkillAbility>& f) {
        f.Base<ReleaseFlyPropSkillAbility>();
        f("count", &ReleaseBarrageSkillAbility::count_);
        f("angle", &ReleaseBarrageSkillAbility::angle_);
        f("startRadius", &ReleaseBarrageSkillAbility::startRadius_);
    }

    // Doesn't call the base class, since there is no prepared skill entity to release. Every
    // projectile is loaded here.
    void ReleaseEnter(const SkillArgs&) override {
        SceneObject& point = ReleasePoint(*this);
        const Vec3 middle = WayToAITarget(*this, point).value_or(Normalised(RemoveY(point.Right())));
        for (int index = 0; index < count_; ++index) {
            auto* const prop = LoadBoundEntity<FlyingPropSkillEntity>(EntityID(), this);
            // All projectiles share one entity ID, so the fan is given up at the first one that
            // can't be loaded.
            if (!prop) return;
            // With 3 projectiles 30 degrees apart the offsets from the middle are -30, 0 and 30.
            // With 4 they are -45, -15, 15 and 45, and none flies along the middle.
            const Vec3 direction = FanDirection(middle, angle_, count_, index);
            prop->Arm(total.Get());
            prop->SetTrans(point, direction);
            // The offset comes after SetTrans, which receives the bare attachment point, and
            // before ReleaseEnter, so the flight starts on a circle of this radius around the
            // point.
            prop->GetObject().SetPosition(point.Position() + direction * startRadius_);
            prop->ReleaseEnter();
        }
    }

private:
    // Empty because the base version would take an entity from the pool that this class's
    // ReleaseEnter never releases.
    void PrepareEntity() override {}

    int count_ = 1;
    float angle_ = 30, startRadius_ = 0;
};
REGISTER(ReleaseBarrageSkillAbility);

// Aims the release at an enemy that a sensor detects in front of the owner.
template <class Release>
class AimedRelease : public Release {
public:
    static void Describe(Fields<AimedRelease>& f) {
        f.template Base<Release>();
        f("detectionRange3DToCustom", &AimedRelease::detection_);
    }

    void ReleaseEnter(const SkillArgs& args) override {
        SceneObject& point = ReleasePoint(*this);
        // Must outlive the call of Release::ReleaseEnter below, which reads the point's rotation.
        // The destructor then restores it, so the aim doesn't carry over to the next release.
        const TurnedPoint turned(point);
        if (detection_) {
            // The scan comes first, so that the list describes this moment and not an earlier
            // scan.
            detection_->RayToGetHit();
            const CharacterTotalController* target = ChooseAimTarget(*this->total, detection_->SignalList());
            // Without a sensor or a target the point keeps its rotation and the release goes ahead
            // unaimed.
            if (target) turned.PointAlong(target->Position() - point.Position());
        }
        Release::ReleaseEnter(args);
    }

private:
    Ref<DetectionRange3DToCustom> detection_;
};

class ReleaseFlyPropWithAbsorbSkillAbility final : public AimedRelease<ReleaseFlyPropSkillAbility> {};
REGISTER(ReleaseFlyPropWithAbsorbSkillAbility);

// The base release saves the already aimed rotation as its own starting point, so the whole fan is
// centred on the enemy.
class ReleaseMultiFlyPropWithAbsorbSkillAbility final : public AimedRelease<ReleaseMultiFlyPropSkillAbility> {};
REGISTER(ReleaseMultiFlyPropWithAbsorbSkillAbility);

}  // namespace
}  // namespace tallivar
