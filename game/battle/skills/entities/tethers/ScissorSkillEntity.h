#pragma once

#include <optional>
#include <string>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"
#include "game/battle/skills/entities/tethers/EnemyPull.h"

namespace tallivar {

class BattleObjectTrigger;
class CharacterTotalController;
class RayController;
class SceneObject;
class SkillAbility;
class StateMachine;
struct BeHurtInfo;

enum class ScissorStatus { Idle, Releasing, Droping, Drop, BackMoving, Recycleing };
ENUM_NAMES(ScissorStatus, Idle, Releasing, Droping, Drop, BackMoving, Recycleing);

// A weapon that is thrown, lies where it drops, and is called back. On its way back it drags along whom it cuts from behind. Its ability
// keeps it between throws.
class ScissorSkillEntity : public FlyingPropSkillEntity {
public:
    static void Describe(Fields<ScissorSkillEntity>& f);

    // Its trail: one of the caster's effects, every so many metres
    std::string smokeFxKey;
    float smokeDistance = 1;

    float backFlyMaxDis = 40;  // a recall starts no further away than this
    float recoveryFlyStartTime = 0.5f;
    float recoverySpeed = 10;  // of the shrinking into the hand
    Ref<StateMachine> otherAnimator;
    Ref<BattleObjectTrigger> recoveryTrigger;  // notices the caster
    Ref<SceneObject> recoveryPoint;

    ScissorStatus Status() const { return status_; }
    bool IsOut() const { return status_ != ScissorStatus::Idle && status_ != ScissorStatus::Recycleing; }
    int PulledCount() const { return pull_.Count(); }

    void Init(SkillAbility* owner, bool needCopyTag = true) override;
    // Throws it, or calls it back if it is out.
    void ReleaseEnter() override;
    // It drops.
    void ReleaseEnd() override;
    // It has touched a character, who may be its owner.
    void CheckStatusToRecovery(CharacterTotalController* touched);
    // It goes back into the hand.
    void ScissorRecovery();
    void RecoverAsset() override { Despawn(); }

    void OnStep() override;

protected:
    void Fly() override {}
    void Clear() override;

    // What differs for a scissor on a chain. The updates are physics steps
    virtual SceneObject& MovingTrans() const { return GetObject(); }
    virtual void Halt();
    virtual void DropingUpdate();
    virtual void ScissorReleasingUpdate() { Trail(); }
    virtual void ScissorBackUpdate();

    float StepTime() const;

    EnemyPull pull_;

private:
    void Recall();
    void RecoveryingUpdate();
    void Trail();
    void ResetTrail();
    void OnCasterHit(BeHurtInfo& hit);
    void TellAnimators(std::optional<int> flyStatus, bool stop) const;
    RayController* Rays() const;

    ScissorStatus status_ = ScissorStatus::Idle;
    Vec3 lastPos_;
    float currentDistance_ = 0;
};

}  // namespace tallivar
