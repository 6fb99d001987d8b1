/*
 * Makes abilities by name, each as a copy of a template that the manager demands for itself.
 */
#include "game/world/loaders/SkillAbilityLoadManager.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "game/assets/DemandAssetData.h"
#include "game/battle/skills/SkillAbility.h"

namespace tallivar {

REGISTER(SkillAbilityLoadManager);

SkillAbility* SkillAbilityLoadManager::CreateSkillAbility(std::string_view name) {
    const DemandAssetData* entry = Demand(name, this);
    const AssetRef<Template> original = entry ? entry->AssetAs<Template>() : nullptr;
    // The ability is looked for in the template before copying, so that a template without one
    // leaves no stray copy.
    return original && original->Root().Get<SkillAbility>() ? original->Copy().Get<SkillAbility>() : nullptr;
}

}  // namespace tallivar
