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

// A weapon that is thrown, stays where it drops and can be called back. While returning it drags along enemies that it hits from behind.
// The ability keeps the entity between throws.
class ScissorSkillEntity : public FlyingPropSkillEntity {
public:
    static void Describe(Fields<ScissorSkillEntity>& f);

    // The trail: the key of one of the caster's effects, and the distance in metres after which it is played
    std::string smokeFxKey;
    float smokeDistance = 1;

    float backFlyMaxDis = 40;  // in metres; called back from farther away, the weapon starts at this distance from the caster
    float recoveryFlyStartTime = 0.5f;
    // In a step of t seconds, the returning weapon shrinks and comes closer to the hand by `recoverySpeed` * t of what is left.
    float recoverySpeed = 10;
    Ref<StateMachine> otherAnimator;
    Ref<BattleObjectTrigger> recoveryTrigger;  // detects the caster, to whose hand the weapon then returns
    Ref<SceneObject> recoveryPoint;

    ScissorStatus Status() const { return status_; }
    bool IsOut() const { return status_ != ScissorStatus::Idle && status_ != ScissorStatus::Recycleing; }
    int PulledCount() const { return pull_.Count(); }

    void Init(SkillAbility* owner, bool needCopyTag = true) override;
    // Throws the weapon, or calls it back if it was already thrown.
    void ReleaseEnter() override;
    // Stops the thrown weapon. It then stays in place until it is called back or its owner touches it.
    void ReleaseEnd() override;
    // Called when the weapon has touched a character. If that is its owner, the weapon returns to the hand.
    void CheckStatusToRecovery(CharacterTotalController* touched);
    // Starts the return into the hand.
    void ScissorRecovery();
    void RecoverAsset() override { Despawn(); }

    void OnStep() override;

protected:
    void Fly() override {}
    void Clear() override;

    // Functions to override for a weapon on a chain: `MovingTrans` returns the object that is thrown. The update functions are called in
    // physics steps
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
