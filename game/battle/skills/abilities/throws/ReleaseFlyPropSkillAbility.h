#pragma once

#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"

namespace tallivar {

class CharacterTotalController;
class DamageExtra;
class SceneObject;
class SkillEntityBase;
struct SkillArgs;

// Releases a skill entity at the attachment point whose name is the skill's id. The cooldown always restarts in `PrepareSkill`, when the
// skill's state is entered.
class ReleaseFlyPropSkillAbility : public ReleaseSkillAbility, public ISimpleReleasable {
public:
    static void Describe(Fields<ReleaseFlyPropSkillAbility>& f);

    Ref<DamageExtra> impulseExtra;  // shakes the camera when the skill's state is entered

    // Releases the skill entity at the point. Does nothing if the entity is null.
    static void ReleaseEntity(CharacterTotalController* owner, SkillEntityBase* entity, SceneObject& point);

    bool PrepareSkill(const SkillArgs& args) override;
    void ReleaseEnter(const SkillArgs& args) override;
    void ReleaseExit(const SkillArgs& args) override;
    // Returns the entity to its pool if it wasn't released. Unlike with other skills, `SkillManager::IsReleasing` then stays true until the
    // character is revived.
    void AnimExit(const SkillArgs& args) override { ClearSkillEntity(); }
    void SimpleRelease() override { ReleaseAtOnce(); }

protected:
    // Takes the skill entity from its pool and prepares it for the release.
    virtual void PrepareEntity();
};

}  // namespace tallivar
