/*
 * Throws props that fly out and come back, timed by a clock in the ability. PrepareSkill looks for
 * a direction, ReleaseEnter settles it and hands it to ReleaseProps, and subclasses override that
 * step to throw other sets of props. Each prop goes through Throw, which records it in props_;
 * ReleaseUpdate and ClearSkillEntity reach the props through that list to turn them around and to
 * end them.
 */
#include "engine/animation/figures/StateFigure.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/assets/Loan.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/battle/skills/RunClock.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/battle/skills/entities/Aiming.h"
#include "game/battle/skills/entities/LoadBoundEntity.h"
#include "game/battle/skills/entities/tethers/SwingPropSkillEntity.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {
namespace {

// Throws a boomerang, turns it around after the swing time, and collects it after twice that time. Then the waiting state moves on.
class ReleaseSwingPropSkillAbility : public ReleaseSkillAbility {
public:
    static void Describe(Fields<ReleaseSwingPropSkillAbility>& f) {
        f.Base<ReleaseSkillAbility>();
        f("impulseExtra", &ReleaseSwingPropSkillAbility::impulseExtra_);
        f("swingTime", &ReleaseSwingPropSkillAbility::swingTime_);
        f("swingSpeed", &ReleaseSwingPropSkillAbility::swingSpeed_);
        f("aimRange", &ReleaseSwingPropSkillAbility::aimRange_);
    }

    bool PrepareSkill(const SkillArgs& args) override {
        PrepareOwnerAndEnemies(args, impulseExtra_.Get());
        RestartCDIn(CDStartType::InPrepare);
        // Stays empty if there is no AI target, and ReleaseEnter then knows that it has to aim for
        // itself.
        aim_ = WayToAITarget(*this, ReleasePoint(*this));
        // Only turns the owner. The direction is dropped on purpose, because ReleaseEnter searches
        // again when aim_ is empty.
        if (!aim_) FaceNearest();
        return true;
    }

    // An AI keeps the direction that it had during its warning. A player's hero aims again, because the enemies have moved since then.
    void ReleaseEnter(const SkillArgs&) override {
        RestartCDIn(CDStartType::InReleaseEnter);
        time_ = 0;
        hasSwung_ = false;
        SceneObject& point = ReleasePoint(*this);
        // The direction kept from PrepareSkill comes first, then the nearest target, and at last
        // the release point's right axis, flattened to the ground.
        const std::optional<Vec3> aim = aim_ ? aim_ : FaceNearest();
        ReleaseProps(point, aim.value_or(Normalised(RemoveY(point.Right()))));
    }

    void ReleaseUpdate(const SkillArgs&) override {
        // The clock follows the time scales, so at a total scale of 0.5 a swing time of 0.5 takes
        // a full second of run time.
        time_ += RunDeltaTime() * TimeScaleManager::TagScale(TimeScaleTag::GameObj) * (isTimeScaleEnemy ? timeScale : 1);
        // Turning and collecting can't fall into the same update. If one long frame takes the
        // clock past twice the swing time, the props still turn first and are collected in the
        // next update.
        if (!hasSwung_ && time_ >= swingTime_) {
            hasSwung_ = true;
            for (const Loan<SwingPropSkillEntity>& prop : props_) {
                if (prop) prop->Swing();
            }
        } else if (time_ >= 2 * swingTime_) {
            ReleaseExit({});
            // Calls a copy, so the callback may replace or clear skillTrigger1 while it runs.
            if (const std::function<void()> moveOn = skillTrigger1) moveOn();
        }
    }

    void ReleaseExit(const SkillArgs&) override {
        if (isInvincible) OutInvincible();
        // May run twice for one release, from ReleaseUpdate and again when the state ends. The
        // list is empty the second time.
        ClearSkillEntity();
    }

    void AnimExit(const SkillArgs&) override {}

    void ClearSkillEntity() override {
        // Takes the list out of props_ first, so a call that comes back here from ReleaseEnd
        // doesn't change the list during the loop.
        for (const Loan<SwingPropSkillEntity>& prop : std::exchange(props_, {})) {
            if (prop) prop->ReleaseEnd();
        }
    }

protected:
    virtual void ReleaseProps(SceneObject& point, Vec3 aim) {
        // If the load fails, nothing is thrown, but the clock still runs and moves the state on.
        if (auto* prop = LoadBoundEntity<SwingPropSkillEntity>(EntityID(), this)) Throw(*prop, point, aim);
    }

    void Throw(SwingPropSkillEntity& prop, SceneObject& point, Vec3 direction) {
        // The owner and the place must be set before ReleaseEnter starts the flight.
        prop.Arm(total.Get());
        prop.SetTrans(point, direction);
        prop.ReleaseEnter();
        props_.emplace_back(prop);
    }

    float swingTime_ = 0.5f, swingSpeed_ = 0;

private:
    // Turns the owner to the nearest valid target within range, and returns the direction to that.
    std::optional<Vec3> FaceNearest() const {
        const Vec3 place = total->Position();
        // Without a range of its own, it uses the way out: 0.5 s at a speed of 10 gives 5.
        float nearest = aimRange_ > 0 ? aimRange_ : swingTime_ * swingSpeed_;
        std::optional<Vec3> aim;
        const TargetQuery query = TargetQuery::Radius(total->status->attackList, place, nearest, total.Get());
        for (const CharacterTotalController* other : FindTotalManager::Instance()->QueryTargetsRecycle(query)) {
            const Vec3 way = RemoveY(other->Position() - place);
            // Measures along the ground only. A target at the owner's own spot is skipped, since
            // it gives no direction and the division below would be by zero. As nearest shrinks,
            // targets at 4, 4.5 and 2 leave 4, then 4 again, then 2.
            if (other->IsDead() || other->status->isHide || Equal(way, {}) || glm::length(way) > nearest) continue;
            nearest = glm::length(way);
            aim = way / nearest;
        }
        // The turn needs both an animator and a motor, but the direction is returned without them
        // too.
        if (aim && total->skeletonAnimator && total->Motor()) SetAnimFlip(total->skeletonAnimator->GetObject(), *total->Motor(), *aim);
        return aim;
    }

    Ref<DamageExtra> impulseExtra_;
    float aimRange_ = 0;  // for owners without an AI; 0 for the distance that the prop can fly

    std::vector<Loan<SwingPropSkillEntity>> props_;
    std::optional<Vec3> aim_;
    float time_ = 0;
    bool hasSwung_ = false;
};
REGISTER(ReleaseSwingPropSkillAbility);

// Throws several boomerangs in a fan. If the owner has an attack volume with the skill's id as its name, they use its damage.
class ReleaseMultiSwingPropSkillAbility final : public ReleaseSwingPropSkillAbility {
public:
    static void Describe(Fields<ReleaseMultiSwingPropSkillAbility>& f) {
        f.Base<ReleaseSwingPropSkillAbility>();
        f("entityCount", &ReleaseMultiSwingPropSkillAbility::entityCount_);
        f("angle", &ReleaseMultiSwingPropSkillAbility::angle_);
    }

private:
    void ReleaseProps(SceneObject& point, Vec3 aim) override {
        // Looked up once for the whole fan. If there is no such volume, the props keep their own
        // damage.
        const BattleDamageObject* volume = total->battleObjectManager ? total->battleObjectManager->FindATKObject(skillID) : nullptr;
        for (int index = 0; index < entityCount_; ++index) {
            auto* const prop = LoadBoundEntity<SwingFlyingDamageSkillEntity>(EntityID(), this);
            // Ends the fan at the first failed load. Props already thrown are in the list and are
            // still turned and collected.
            if (!prop) return;
            if (volume) prop->ordinaryDamage = volume->damage;
            // Must precede Throw, which starts the flight. The prop gets the same swing time that
            // the ability's clock uses.
            prop->SetSpeedAndTime(swingTime_, swingSpeed_);
            Throw(*prop, point, FanDirection(aim, angle_, entityCount_, index));
        }
    }

    int entityCount_ = 1;
    float angle_ = 0;
};
REGISTER(ReleaseMultiSwingPropSkillAbility);

}  // namespace
}  // namespace tallivar
