#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/PassiveSkillAbility.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/common/Marks.h"
#include "game/common/Numerics.h"

namespace tallivar {
namespace {

// A final dash. When the owner's health is almost or completely used up, the owner becomes invincible, dashes straight ahead and then dies.
class DeadDashSkillAbility final : public PassiveSkillAbility {
public:
    static void Describe(Fields<DeadDashSkillAbility>& f) {
        f.Base<PassiveSkillAbility>();
        f("enterState", &DeadDashSkillAbility::enterState_);
        f("triggerHp", &DeadDashSkillAbility::triggerHp_);
        f("speedChangeRate", &DeadDashSkillAbility::speedChangeRate_);
        f("keepTime", &DeadDashSkillAbility::keepTime_);
        f("dashFX", &DeadDashSkillAbility::dashFX_).Mark(EffectId);
    }

    bool HasUpdate() const override { return true; }

    // Keeps the owner alive as soon as its health reaches 0, because the check for death may run before the next update of the skills.
    // Until then it is already invincible, or a second hit would count as a second kill.
    void PreparePassive() override {
        isEnter_ = false;
        healthChanges_ = total->status->onHPChange.Add([this](CharacterStatus& status) {
            if (!status.IsDead() || status.HP() > triggerHp_ || !CanStart()) return;
            status.SetHP(1);
            CloseTotal();
        });
    }

    void RemovePassive() override {
        healthChanges_.End();
        if (total) RestoreTotal();
    }

    void PassiveUpdate(float) override {
        if ((passThrough_ || total->status->HP() <= triggerHp_) && !total->IsDead() && CanStart()) total->skillManager->ReleaseSkill(this);
    }

    bool CheckSkill() override {
        CloseTotal();
        return PassiveSkillAbility::CheckSkill();
    }

    bool PrepareSkill(const SkillArgs&) override {
        total->Animator()->SetFloat("State", static_cast<float>(enterState_));
        isEnter_ = true;
        return true;
    }

    void ReleaseEnter(const SkillArgs&) override {
        const auto* ground = total->rayController ? total->rayController->GetRayHandle<RayHandle3DToGround>() : nullptr;
        if (ground && ground->IsGround()) ReleaseOwnersEffect(*this, dashFX_, total->Position(), 0.1f);
        const Vec2 stick = total->Motor()->CacheHasDirPushVec();
        total->Motor()->SetCurrentDir(Equal(stick, {}) ? Vec3(total->Facing(), 0, 0) : Vec3(stick.x, 0, stick.y));
        total->actionManager->enable = false;
    }

    void ReleaseUpdate(const SkillArgs& args) override {
        if (currentTime_ >= keepTime_.FinalValue()) return Die();
        currentTime_ += total->CurrentDelta();
        const Vec3 heading = total->Motor()->CurrentDir();
        // Moves the owner directly, because its move action is disabled like all others.
        total->Motor()->AddVelocity(Normalised(Vec2(heading.x, heading.z)), total->CurrentDelta());
    }

    // The owner also dies if the dash is interrupted. If it is already dead, it stays hidden and disabled.
    void AnimExit(const SkillArgs&) override {
        if (!total->IsDead()) Die();
    }

private:
    bool CanStart() {
        const SkillManager& skills = *total->skillManager;
        return !isEnter_ && skills.Enable() && !skills.GetSkillParameter(this).empty() && PassiveSkillAbility::CheckSkill();
    }

    // From now on the skill is due. It is started again if the state machine misses a release.
    void CloseTotal() {
        if (passThrough_) return;
        currentTime_ = 0;
        passThrough_ = std::make_unique<AutoAddLayerHandle>(total->GetObject(), 0);
        passThrough_->Add();
        passThrough_->SetValue(1);
        total->battleObjectManager->OpenAllBodyInvincible();
        total->status->isHide = true;  // so that nobody aims at it any more
        if (total->buffManager) total->buffManager->FinishBuff();
    }

    void RestoreTotal() {
        if (!passThrough_) return;
        std::exchange(passThrough_, nullptr)->Remove();
        if (total->Motor()) total->Motor()->ClearInput();
        if (total->battleObjectManager) total->battleObjectManager->CloseAllBodyInvincible();
        if (total->status) total->status->isHide = false;
        if (total->buffManager) total->buffManager->SetEnable(true);
        if (total->actionManager) total->actionManager->enable = true;
    }

    void Die() {
        if (!passThrough_) return;
        RestoreTotal();
        total->status->SetHP(0);
        total->Animator()->SetBool("Died", true);
    }

    int enterState_ = 1;  // value for "State" in the state machine
    int triggerHp_ = 1;
    FloatNumeric speedChangeRate_, keepTime_;
    std::string dashFX_ = "Dash";

    Subscription healthChanges_;
    std::unique_ptr<AutoAddLayerHandle> passThrough_;  // exists while the owner is invincible
    float currentTime_ = 0;
    bool isEnter_ = false;
};
REGISTER(DeadDashSkillAbility);

}  // namespace
}  // namespace tallivar
