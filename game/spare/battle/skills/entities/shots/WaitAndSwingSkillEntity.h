#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "game/battle/skills/entities/shots/ShotBulletSkillEntity.h"

namespace tallivar {

class SceneObject;
class SkillAbility;

// A projectile that flies as far as the caster has charged the special attack, stops, and is pulled back.
class WaitAndSwingSkillEntity final : public SteeredPropSkillEntity {
public:
    static void Describe(Fields<WaitAndSwingSkillEntity>& f);

    // Returns the constant acceleration that stops the projectile after the distance. Throws if the distance isn't positive or the velocity
    // is 0.
    static float CalculateAcceleration(float distance, float initialVelocity);

    void Init(SkillAbility* owner, bool needCopyTag = true) override;
    void SetTrans(SceneObject& point) override;
    void ReleaseEnter() override;

private:
    void Fly() override;
    void TurnBack();
    void SetEndBuffActive(bool active) const;

    Curve waitCurve_;  // acceleration of the return, over the time since the turn
    float maxScale_ = 1;

    float outAddSpeed_ = 0, startReturnTime_ = 0;
    std::optional<Vec3> returnDir_;
};

}  // namespace tallivar
