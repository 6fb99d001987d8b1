/*
 * Sends a chain from the raid's point to its target, keeps it there, and draws it in again. Each
 * ReleaseUpdate looks up the raid ability, changes length_ and redraws through Show. The phase is
 * kept in the ability, which this entity both reads and sets: Thrown becomes Pulling when the
 * chain arrives, hooks a character or runs out of time, and a completed withdrawal can set Ended.
 */
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/abilities/tethers/RaidSkillAbility.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Numerics.h"
#include "game/common/geometry/Ground.h"
#include "game/spare/battle/skills/entities/tethers/ChainVariableBinding.h"

namespace tallivar {
namespace {

// The chain of a raid. It flies towards the target, stays there while the owner is pulled, and is drawn back.
class RaidEntity final : public SkillEntityBase {
public:
    static void Describe(Fields<RaidEntity>& f) {
        f.Base<SkillEntityBase>();
        f("speed", &RaidEntity::speed_);
        f("flyTime", &RaidEntity::flyTime_);
        f("chainBinding", &RaidEntity::chain_);
    }

    void OnCreated() override {
        SkillEntityBase::OnCreated();
        if (validTrigger) validTrigger->OnValid.Add(this, &RaidEntity::Hook);
    }

    void ReleaseEnter() override {
        time_ = length_ = 0;
        isWithdrawn_ = false;
        Show();
        SkillEntityBase::ReleaseEnter();
    }

    void ReleaseEnd() override { isWithdrawn_ = true; }

private:
    using State = RaidSkillAbility::Phase;

    // Null if the owner is gone or inactive, or if the ability isn't a raid. ReleaseUpdate then
    // recovers the entity.
    RaidSkillAbility* Raid() const {
        const bool hasOwner = ability && ability->total && ability->total->GetObject().IsActive();
        return hasOwner ? dynamic_cast<RaidSkillAbility*>(ability.Get()) : nullptr;
    }

    void ReleaseUpdate() override {
        RaidSkillAbility* const raid = Raid();
        if (!raid) return RecoverAsset();

        const float step = speed_.FinalValue() * Time::Delta();
        // The flag latches: once the chain starts to return, it can't fly out again before the
        // next ReleaseEnter.
        isWithdrawn_ |= !raid->TargetTotal || raid->State() == State::Arrived || raid->State() == State::Ended;
        if (isWithdrawn_) return Withdraw(*raid, step);

        const float distance = glm::length(RemoveY(raid->TargetTotal->Position() - raid->Point().Position()));
        time_ += Time::Delta();
        // At speed 30, a frame of 0.02 s adds 0.6, capped at the distance. After Thrown the chain
        // follows the target without delay. If flyTime_ ends the flight early, it jumps to the
        // full distance on the next update.
        length_ = raid->State() == State::Thrown ? std::min(length_ + step, distance) : distance;
        if (length_ >= distance || time_ >= flyTime_) raid->SetState(State::Pulling);
        Show();
    }

    void Withdraw(RaidSkillAbility& raid, float step) {
        length_ -= step;
        Show();
        if (length_ > 0) return;
        // Only the raid's current entity may end it, and an arrival isn't overwritten.
        if (raid.skillEntity == this && raid.State() != State::Arrived) raid.SetState(State::Ended);
        RecoverAsset();
    }

    // A character that the chain hits on its way becomes the new target.
    void Hook(BattleObjectTrigger& touched) {
        RaidSkillAbility* const raid = Raid();
        if (!raid || isWithdrawn_ || raid->State() != State::Thrown || !touched.ownerTotal) return;
        raid->TargetTotal = touched.ownerTotal;
        raid->SetState(State::Pulling);
    }

    void Show() {
        RaidSkillAbility* const raid = Raid();
        if (!raid) return;
        GetObject().SetPosition(raid->Point().Position());
        if (!chain_) return;
        if (raid->TargetTotal) chain_->ReachTo(raid->TargetTotal->Position());
        // Must follow ReachTo, which sets a length of its own and would show the chain at full
        // reach during the flight.
        chain_->SetLength(length_);
    }

    FloatNumeric speed_{30};
    float flyTime_ = 0.5f;
    Ref<ChainVariableBinding> chain_;

    float time_ = 0, length_ = 0;
    bool isWithdrawn_ = false;
};
REGISTER(RaidEntity);

}  // namespace
}  // namespace tallivar
