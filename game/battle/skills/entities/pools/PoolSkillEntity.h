#pragma once

#include "engine/core/Math.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"

namespace tallivar {

class CharacterTotalController;
class SceneObject;

// An area that stays on the ground for its lifetime. The components on its volume determine the effect on characters inside.
class PoolSkillEntity : public FlyingPropSkillEntity {
public:
    // Places the area at `point` and activates it. Its effects are credited to `owner`, but it still affects the kinds of characters that
    // its template lists, not those that `owner` attacks.
    void ReleaseEntity(CharacterTotalController& owner, SceneObject& point);

    void SetTrans(SceneObject& point, Vec3) override { SkillEntityBase::SetTrans(point); }
    using FlyingPropSkillEntity::SetTrans;

protected:
    void OnTimeUp() override { ReleaseEnd(); }
};

}  // namespace tallivar
