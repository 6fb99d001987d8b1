/*
 * Moves a ghost at constant speed until its bounces are used up, then brakes it and lets a timer
 * remove it. The motor's velocity acts as the state: while it isn't zero the ghost flies or
 * brakes, and once it is zero the disappearance counts down. `ReleaseEnter` sets the velocity,
 * both timers and the bounces anew for each release. Independently of this, the trigger reports
 * colliders to `Repel`, which pushes characters away until the last timer has run out.
 */
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/entities/Aiming.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Numerics.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"
#include "game/spare/battle/hit/reactions/ReboundTriggerComponent.h"

namespace tallivar {
namespace {

// Drifts in a random direction, bounces off walls and knocks back characters that it touches. After its last bounce it stops and
// disappears.
class RepelGhostEntity final : public SkillEntityBase {
public:
    static void Describe(Fields<RepelGhostEntity>& f) {
        f.Base<SkillEntityBase>();
        f("selfTotal", &RepelGhostEntity::selfTotal_);
        f("reboundTriggerComponent", &RepelGhostEntity::rebounds_);
        f("repelTrigger", &RepelGhostEntity::repelTrigger_);
        f("speed", &RepelGhostEntity::speed_);
        f("repelDistance", &RepelGhostEntity::repelDistance_);
        f("speedToZeroTime", &RepelGhostEntity::speedToZeroTime_);
        f("disappearTime", &RepelGhostEntity::disappearTime_);
    }

    void OnCreated() override {
        SkillEntityBase::OnCreated();
        // Subscribed at creation and not in `ReleaseEnter`, where each release would add the
        // handler once more.
        if (repelTrigger_) repelTrigger_->OnValidCommonEnter.Add(this, &RepelGhostEntity::Repel);
    }

    void Init(SkillAbility* owner, bool needCopyTag) override {
        SkillEntityBase::Init(owner, needCopyTag);
        if (selfTotal_ && selfTotal_->battleObjectManager) selfTotal_->battleObjectManager->BodyListInit();
    }

    void ReleaseEnter() override {
        SkillEntityBase::ReleaseEnter();
        const float x = Range(-1.f, 1.f), z = Range(-1.f, 1.f);
        // Normalising makes the speed independent of the random draw. A draw of 0.3 and 0.4 gives
        // the heading (0.6, 0, 0.8), which at speed 7 is the velocity (4.2, 0, 5.6).
        const Vec3 heading = Normalised(Vec3(x, 0, z));
        Need<GravityMotor>().SetWorldVelocity(heading * static_cast<float>(speed_.FinalValue()));
        GetObject().SetRotation(RotationWithRight(heading));
        curSpeedTime_ = static_cast<float>(speedToZeroTime_);
        curDisappearTime_ = static_cast<float>(disappearTime_);
        if (rebounds_) rebounds_->Reset();
    }

private:
    void ReleaseUpdate() override {
        GravityMotor& motor = Need<GravityMotor>();
        // Standing still is the signal that braking is over, so the disappearance timer doesn't
        // run during the flight.
        if (Equal(motor.WorldVelocity(), {})) {
            curDisappearTime_ -= Time::Delta();
            if (curDisappearTime_ <= 0) RecoverAsset();
        } else if (!rebounds_ || rebounds_->currentLessReboundTimes < 1) {
            curSpeedTime_ -= Time::Delta();
            // The factor applies to the already reduced velocity, so the ghost slows faster than
            // linearly. With a time of 1 and steps of 0.25, the factors 0.75, 0.5, 0.25 and 0 take
            // a speed of 7 to 5.25, 2.63, 0.66 and 0.
            motor.SetWorldVelocity(motor.WorldVelocity() * InverseLerp(0, static_cast<float>(speedToZeroTime_), curSpeedTime_));
        }
    }

    void Repel(Collider& entering) {
        auto* volume = entering.Get<BattleObjectTrigger>();
        // Only volumes that can be damaged count. A ghost that has stopped still pushes until its
        // disappearance time is used up.
        if (!volume || !volume->GetBattleComponent<BeDamagedBattleComponent>() || curDisappearTime_ <= 0) return;
        CharacterTotalController* const target = volume->ownerTotal.Get();
        auto* knockBack =
            target && target->actionManager && target->Motor() ? target->actionManager->FindAction<BeRepelledAction>() : nullptr;
        // A character that is already being knocked back is left alone, so touching the ghost
        // again doesn't restart the motion.
        if (!knockBack || knockBack->BeRepelled() || repelDistance_.FinalValue() <= 0) return;

        const Vec3 middle = target->pointManager ? target->pointManager->CommonPoint().Position() : target->Position();
        // The direction runs from the ghost to the middle of the character, with the height
        // removed so that the push stays horizontal.
        knockBack->EnterBeRepelled(CastersDamage(), repelDistance_.FinalValue(), volume->HandleTotal(),
                                   RemoveY(middle - GetObject().Position()));
    }

    DamageBattleComponent* CastersDamage() const {
        const BattleObjectManager* hub = Caster() ? Caster()->battleObjectManager.Get() : nullptr;
        // The first entry of the caster's attack list stands for the whole list. The result is
        // null without a caster or with an empty list, and the knock-back is then entered without
        // a damage source.
        return hub && !hub->attacklist.empty() ? hub->attacklist.front().damage.Get() : nullptr;
    }

    Ref<CharacterTotalController> selfTotal_;
    Ref<ReboundTriggerComponent> rebounds_;
    Ref<BattleObjectTrigger> repelTrigger_;
    IntNumeric speed_{7};
    FloatNumeric repelDistance_{3};
    int speedToZeroTime_ = 1, disappearTime_ = 1;

    float curSpeedTime_ = 0, curDisappearTime_ = 0;
};
REGISTER(RepelGhostEntity);

}  // namespace
}  // namespace tallivar
