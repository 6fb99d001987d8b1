#pragma once

#include "engine/core/Math.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"

namespace tallivar {

class CharacterTotalController;
class SceneObject;

// An area that lies on the ground for its lifetime. What it does to those inside is up to the components on its volume.
class PoolSkillEntity : public FlyingPropSkillEntity {
public:
    // Releases it for that character, with the valid list of its template.
    void ReleaseEntity(CharacterTotalController& owner, SceneObject& point);

    void SetTrans(SceneObject& point, Vec3) override { SkillEntityBase::SetTrans(point); }
    using FlyingPropSkillEntity::SetTrans;

protected:
    void OnTimeUp() override { ReleaseEnd(); }
};

}  // namespace tallivar
