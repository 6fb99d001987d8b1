#pragma once

#include <string>

#include "engine/core/Math.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"
#include "game/battle/skills/entities/tethers/EnemyPull.h"

namespace tallivar {

class Collider;
class DamageBattleComponent;
class Line;
class SceneObject;

// A boomerang. Its ability turns it around after the swing time, and it disappears after twice that time.
class SwingPropSkillEntity : public FlyingPropSkillEntity {
public:
    static void Describe(Fields<SwingPropSkillEntity>& f);

    Ref<Line> rope;      // drawn from the point of release to the boomerang; may be null
    std::string turnFX;  // effect where the boomerang turns around

    void SetSpeedAndTime(float swingTime, float swingSpeed);
    // Turns the boomerang around. It can hit the same characters again on the way back.
    void Swing();

    using FlyingPropSkillEntity::SetTrans;
    void SetTrans(SceneObject& point, Vec3 direction) override;
    void OnLate() override;

protected:
    bool IsReturning() const { return isReturning_; }

private:
    Ref<SceneObject> point_;
    Vec3 direction_;
    bool isReturning_ = false;
};

// A boomerang that hits each character once per direction.
class SwingFlyingDamageSkillEntity final : public SwingPropSkillEntity {
public:
    static void Describe(Fields<SwingFlyingDamageSkillEntity>& f);

    // The component that determines the damage. If it is null, the damage component on this boomerang's volume is used.
    Ref<DamageBattleComponent> ordinaryDamage;
    bool drags = false;  // characters that are hit on the way back are dragged along
    std::string dragFX;  // effect at the feet of each dragged character

    void OnCreated() override;
    void OnStep() override;

private:
    void Touch(Collider& entering);
    void Clear() override;

    EnemyPull pull_;
};

}  // namespace tallivar
