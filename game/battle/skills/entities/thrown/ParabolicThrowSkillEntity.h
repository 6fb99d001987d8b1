#pragma once

#include <functional>

#include "game/battle/skills/entities/thrown/ThrownSkillEntity.h"

namespace tallivar {

class Collider;
class SkillAbility;

// A thrown prop that turns in its direction of flight and calls a function when it lands.
class ParabolicThrowSkillEntity : public ThrownSkillEntity {
public:
    static void Describe(Fields<ParabolicThrowSkillEntity>& f);

    void SetGroundAction(std::function<void()> onGround) { onGround_ = std::move(onGround); }
    // Called by the `SkillEntityEndBattleComponent` of this prop when it has hit something, usually the ground.
    virtual void OnGround(Ref<Collider> hit);

    void Init(SkillAbility* owner, bool needCopyTag = true) override;

protected:
    void Fly() override;
    void Clear() override;

private:
    std::function<void()> onGround_;
};

}  // namespace tallivar
