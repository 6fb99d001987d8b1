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

// A boomerang: it flies out, its ability turns it round after the swing time, and it is gone after twice that.
class SwingPropSkillEntity : public FlyingPropSkillEntity {
public:
    static void Describe(Fields<SwingPropSkillEntity>& f);

    Ref<Line> rope;      // if there is one, it runs from the point of release to the prop
    std::string turnFX;  // plays where it turns

    void SetSpeedAndTime(float swingTime, float swingSpeed);
    // Turns it round. It may hit again whom it has hit on the way out.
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

// A swing prop that hits each character once on each way.
class SwingFlyingDamageSkillEntity final : public SwingPropSkillEntity {
public:
    static void Describe(Fields<SwingFlyingDamageSkillEntity>& f);

    // One of its owner's damage components. Without one, that of its own volume hits.
    Ref<DamageBattleComponent> ordinaryDamage;
    bool drags = false;  // whom it hits on the way back comes along
    std::string dragFX;  // plays at the feet of each of those

    void OnCreated() override;
    void OnStep() override;

private:
    void Touch(Collider& entering);
    void Clear() override;

    EnemyPull pull_;
};

}  // namespace tallivar
