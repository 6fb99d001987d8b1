#pragma once

#include "engine/core/Math.h"
#include "engine/render/materials/Values.h"
#include "game/battle/skills/entities/SkillEntity.h"

namespace tallivar {

class SceneObject;
class SkillAbility;
class Visual;

// The flash of a shield when it is hit: a shell around the caster with a bright ring that expands from the point of impact.
class ExtraHPHitSkillEntity final : public SkillEntity {
public:
    static constexpr ValueName rimParameter = "_RimParameter", tarPos = "_TarPos";

    void SetRimTime(float rate);
    void SetTarPos(Vec3 worldPosition);
    void SetRimTarPos(Vec3 localPosition);

    void Init(SkillAbility* owner, bool needCopyTag = true) override;
    void SetTrans(SceneObject& point) override;

private:
    void ReleaseUpdate() override;

    Ref<Visual> artRenderer_;
};

}  // namespace tallivar
