/*
 * Creates a group of characters at once at a list of positions. Init requests their template
 * through RoleSource, so that ReleaseEntity can create them later.
 */
#include "game/battle/skills/entities/roles/ImmediatelyReleaseMultiRoleSkillEntity.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void ImmediatelyReleaseMultiRoleSkillEntity::Describe(Fields<ImmediatelyReleaseMultiRoleSkillEntity>& f) {
    f.Base<SkillEntityBase>();
    f.Base<RoleSource>();
    f("releasePoint", &ImmediatelyReleaseMultiRoleSkillEntity::releasePoint);
    f.Operation("ReleaseBombBotEntity", &ImmediatelyReleaseMultiRoleSkillEntity::ReleaseBombBotEntity);
}
REGISTER(ImmediatelyReleaseMultiRoleSkillEntity);

void ImmediatelyReleaseMultiRoleSkillEntity::Init(SkillAbility* owner, bool needCopyTag) {
    SkillEntityBase::Init(owner, needCopyTag);
    DemandRole(*this);
}

std::vector<Loan<CharacterTotalController>> ImmediatelyReleaseMultiRoleSkillEntity::ReleaseEntity(
    int count, const std::function<void(CharacterTotalController&)>& onDead) {
    std::vector<Loan<CharacterTotalController>> roles;
    // With three positions and a count of 5, the indices are 0, 1, 2, 0, 1. An empty list creates
    // nothing, and the check also prevents a remainder by zero.
    for (int index = 0; index < count && !releasePoint.empty(); ++index) {
        CharacterTotalController* const role = CreateRole(*this, releasePoint[index % releasePoint.size()]->Position());
        if (!role) return {};
        // This has to follow CreateRole, which discards the one-time handlers on the character.
        if (onDead) role->onDeadAction1.Once(onDead);
        roles.emplace_back(role);
    }
    return roles;
}

}  // namespace tallivar
