/*
 * Creates characters for skill entities and adds them to the current run. DemandRole registers the
 * template with the same ID, entity and group name that CreateRole later uses to ask for a
 * character. CreateTiedRole builds on CreateRole and adds a handler to the caster's death.
 */
#include "game/battle/skills/entities/roles/RoleSource.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/assets/Loan.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/entities/ImpactEffect.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Marks.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/run/registries/VSFollowerController.h"
#include "game/world/loaders/RoleLoadManager.h"

namespace tallivar {
namespace {

void JoinRun(CharacterTotalController& role) {
    BattleSession* const run = VSBattleManager::CurrentSession();
    // Without a run, the character is still created, but nothing registers it here.
    if (!run) return;
    if (!role.HasTag(EntityTag::Enemy)) return run->Follower->AddFollower(role, nullptr);

    run->Total->AddTotal(role, false);
    // Reverses AddTotal when the enemy dies, so that the run doesn't keep a dead one in its list.
    role.onDeadAction1.Once(run, [run](CharacterTotalController& dead) { run->Total->RemoveTotal(dead, false); });
}

}  // namespace

void RoleSource::Describe(Fields<RoleSource>& f) {
    f("groupName", &RoleSource::groupName);
    f("prefabID", &RoleSource::prefabID).Mark(CreatureId);
    f("fxKeys", &RoleSource::fxKeys).Mark(EffectId);
}

void RoleSource::DemandRole(const SkillEntityBase& entity) const {
    RoleLoadManager::instance()->RegisterDemandAsset(prefabID, &entity, std::string_view(groupName));
}

CharacterTotalController* RoleSource::CreateRole(const SkillEntityBase& entity, Vec3 position) const {
    SceneObject* const object = RoleLoadManager::instance()->CreateAsset(prefabID, &entity, std::string_view(groupName));
    auto* const role = object ? object->Get<CharacterTotalController>() : nullptr;
    if (!role) return nullptr;

    object->SetParent(entity.GetObject().Parent());
    object->SetPosition(position);
    // Handlers from an earlier life would otherwise run at the next death too. This has to come
    // before JoinRun, which adds a new one.
    role->onDeadAction1.ForgetOnce();
    role->ReviveHandle();
    JoinRun(*role);
    return role;
}

CharacterTotalController* RoleSource::CreateTiedRole(const SkillEntityBase& entity, Vec3 position) const {
    CharacterTotalController* const role = CreateRole(entity, position);
    if (!role || !entity.Caster()) return role;
    // The character may be gone or dead when the caster dies, so the handler keeps a Loan and
    // checks it then. Without a caster, the character is returned untied.
    entity.Caster()->onDeadAction1.Once(role, [tied = Loan(role)] {
        if (tied && !tied->IsDead()) tied->status->SetHP(0);
    });
    return role;
}

bool RoleSource::ReleaseEffects(const SkillEntityBase& entity, const Collider* hit) const {
    // An empty list counts as success.
    return std::ranges::all_of(fxKeys, [&](const std::string& id) { return ReleaseImpactEffect(id, entity, hit) != nullptr; });
}

}  // namespace tallivar
