/*
 * Keeps a character's talents by ID and turns passive talents into abilities on its skill manager.
 * Adding a talent creates an entity from its data, sets the level and lets the entity grant copies
 * of its abilities; adding an owned one only raises its level. Removal takes the entity out of the
 * map first and then lets it withdraw and destroy those abilities.
 */
#include "game/battle/passives/talents/CharacterTalentManager.h"

#include <algorithm>
#include <ranges>

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/talents/TalentNode.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillManager.h"

namespace tallivar {

TalentEntityBase::TalentEntityBase(const TalentDataBase& prototype) : prototype_(prototype) {}

bool TalentEntityBase::LevelUpTalent(unsigned levels) {
    // From level 3, adding 4 with a limit of 5 gives 5. The result is at least 1, even if the
    // limit is 0.
    const unsigned level = std::max(1u, std::min(CurrentLevel + levels, Prototype().levelLimit));
    return std::exchange(CurrentLevel, level) != level;
}

void PassivitySkillTalentEntity::AddTalent(CharacterTotalController& total) {
    total_ = total;
    const auto grant = [&](const AssetRef<Template>& ability) {
        total.skillManager->AddSkill(*abilities_.emplace_back(CopyAbilityFor(total, *ability)));
    };
    // The prototype must be a PassivitySkillTalentData, or the reference cast throws
    // std::bad_cast. The pointer cast below merely yields null for talents with a single ability.
    grant(dynamic_cast<const PassivitySkillTalentData&>(Prototype()).talentAbility);
    if (const auto* twofold = dynamic_cast<const PassivitySkill2TalentData*>(&Prototype())) grant(twofold->talentAbility2);
}

bool PassivitySkillTalentEntity::LevelUpTalent(unsigned levels) {
    const bool hasChanged = TalentEntityBase::LevelUpTalent(levels);
    // Skipped when the level stays the same, for example at the limit.
    if (hasChanged) SetSkillValue();
    return hasChanged;
}

void PassivitySkillTalentEntity::EliminateTalent() {
    // Goes backwards, so the ability granted last is withdrawn first. Abilities that are already
    // gone are passed over.
    for (const Ref<SkillAbility>& ability : abilities_ | std::views::reverse) {
        if (!ability) continue;
        if (total_) total_->skillManager->RemoveSkill(*ability);
        // Destroyed immediately, because a SkillManager that is initialised in the same frame would find the ability again.
        DestroyNow(ability->GetObject());
    }
    abilities_.clear();
}

REGISTER(CharacterTalentManager);

void CharacterTalentManager::AddTalent(const TalentDataBase& talent, unsigned level) {
    if (TalentEntityBase* owned = GetTalentEntity(talent.talentID)) return void(owned->LevelUpTalent(level));
    std::unique_ptr<TalentEntityBase> entity = talent.Create();
    // Set before AddTalent, so that overrides can already read the level.
    entity->CurrentLevel = level;
    entity->AddTalent(Total());
    talentDic_[talent.talentID] = std::move(entity);
}

bool CharacterTalentManager::RemoveTalent(const std::string& talentID) {
    const auto owned = talentDic_.extract(talentID);
    if (owned) owned.mapped()->EliminateTalent();
    return static_cast<bool>(owned);
}

void CharacterTalentManager::RemoveTalents() {
    // The map is emptied before the loop, so code called from EliminateTalent finds no talents.
    // The exchanged map lives until the loop ends and then destroys the entities.
    for (const auto& [id, entity] : std::exchange(talentDic_, {})) entity->EliminateTalent();
}

TalentEntityBase* CharacterTalentManager::GetTalentEntity(const std::string& talentID) const {
    const auto found = talentDic_.find(talentID);
    return found == talentDic_.end() ? nullptr : found->second.get();
}

}  // namespace tallivar
