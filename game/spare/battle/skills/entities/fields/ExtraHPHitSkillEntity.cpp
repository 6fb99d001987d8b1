/*
 * Sizes a shell to fit the caster and drives two material values, the progress of the ring and the
 * point where it starts. The progress follows the entity's age up to `dieTime`, and `Init` puts it
 * back to the start. Without art or a renderer the material calls do nothing.
 */
#include "game/spare/battle/skills/entities/fields/ExtraHPHitSkillEntity.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Visual.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

REGISTER(ExtraHPHitSkillEntity);

void ExtraHPHitSkillEntity::Init(SkillAbility* owner, bool needCopyTag) {
    SkillEntity::Init(owner, needCopyTag);
    if (art) artRenderer_ = art->Get<Visual>();
    SetRimTime(0);
}

void ExtraHPHitSkillEntity::SetTrans(SceneObject& point) {
    SkillEntity::SetTrans(point);
    AttachToCaster(point);
    if (!Caster()) return;
    // For a radius of 0.5 and a height of 2, the shell is scaled to 1.75 across and 2.2 high.
    const float width = Caster()->Radius() * 3.5f;
    GetObject().SetLocalScale({width, Caster()->Height() * 1.1f, width});
}

void ExtraHPHitSkillEntity::SetRimTime(float rate) {
    if (!artRenderer_) return;
    Vec4 rim = artRenderer_->Value(rimParameter).vector;
    // Maps 0 to -0.1, 0.5 to 0.5 and 1 to 1.1, so the ring starts and ends slightly outside the
    // range from 0 to 1. The vector is read first so that its other components keep their values.
    rim.z = Clamp01(rate) * 1.2f - 0.1f;
    artRenderer_->Set(rimParameter, rim);
}

void ExtraHPHitSkillEntity::SetTarPos(Vec3 worldPosition) {
    if (art) SetRimTarPos(art->ToLocal(worldPosition));
}

void ExtraHPHitSkillEntity::SetRimTarPos(Vec3 localPosition) {
    if (artRenderer_) artRenderer_->Set(tarPos, Vec4(localPosition, 0));
}

void ExtraHPHitSkillEntity::ReleaseUpdate() {
    SkillEntity::ReleaseUpdate();
    SetRimTime(InverseLerp(0, dieTime.FinalValue(), CurrentTime()));
}

}  // namespace tallivar
