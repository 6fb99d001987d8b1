#pragma once

#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"

namespace tallivar {

class CharacterTotalController;
class DamageExtra;
class SceneObject;
class SkillEntityBase;
struct SkillArgs;

// Releases one skill entity, at the owner's point that is named like the skill. Its cooldown always restarts with the prepare.
class ReleaseFlyPropSkillAbility : public ReleaseSkillAbility, public ISimpleReleasable {
public:
    static void Describe(Fields<ReleaseFlyPropSkillAbility>& f);

    Ref<DamageExtra> impulseExtra;  // shakes the camera with the prepare

    // Nothing happens without an entity.
    static void ReleaseEntity(CharacterTotalController* owner, SkillEntityBase* entity, SceneObject& point);

    bool PrepareSkill(const SkillArgs& args) override;
    void ReleaseEnter(const SkillArgs& args) override;
    void ReleaseExit(const SkillArgs& args) override;
    // Gives back an entity that wasn't released, and keeps the manager's record of the release.
    void AnimExit(const SkillArgs& args) override { ClearSkillEntity(); }
    void SimpleRelease() override { ReleaseAtOnce(); }

protected:
    // Readies `skillEntity`.
    virtual void PrepareEntity();
};

}  // namespace tallivar
