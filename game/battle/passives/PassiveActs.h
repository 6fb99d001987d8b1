// What many passives do, each written once.
#pragma once

#include <string_view>

#include "engine/core/FunctionRef.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/SkillInterfaces.h"

namespace tallivar {

class DamageBattleComponent;
class SkillAbility;
class Template;
enum class PassiveStateType;
struct BeHurtInfo;

// For a passive that an enhancement feeds: it remembers that enhancement, and hands it to the entities that it releases.
class EnhanceFed : public IEnhanceAssociation {
public:
    void BeforeAbilityAction(SkillAbility& skill) override;
    void AddEnhance(BaseEnhanceTemplate* enhance) final;
    void EnhanceLevelUp(BaseEnhanceTemplate* enhance) final { AddEnhance(enhance); }

protected:
    ~EnhanceFed() = default;
    // The enhancement's value at its present level.
    virtual void TakeEnhanceValue(float value) {}

private:
    Ref<BaseEnhanceTemplate> currentEnhance_;
};

// Releases so many of the ability's entities, each at its place. Armed, their volumes hit whom the owner may hit.
enum class Armed { Yes, No };
void ReleaseEntities(SkillAbility& ability, int count, FunctionRef<Vec3(int index)> place, Armed armed = Armed::Yes);
void ReleaseEntity(SkillAbility& ability, Vec3 place, Armed armed = Armed::Yes);
// At the owner's feet.
void ReleaseEntitiesAtOwner(SkillAbility& ability, int count = 1);

// Places: the middle of the body that was hit, and a random direction on the ground.
Vec3 CentreOfHitBody(const BeHurtInfo& hit);
Vec3 ScatterDirection();

// Runs another of the owner's skills inside the call, if there is such a skill and it is ready.
void ReleaseOwnSkill(CharacterTotalController& owner, std::string_view skillID, CharacterTotalController* target = nullptr);
// Copies a template of an ability below the character's skills. It is not added to them yet.
SkillAbility& CopyAbilityFor(CharacterTotalController& owner, const Template& ability);

// Changing a hit.
void AddToRate(BeHurtInfo& hit, float rate);
void ForceCrit(BeHurtInfo& hit);
// Above 0 if the blow came from the side that the target faces now, or faced when it was hit; 1 without a body.
float GetAttackDir(const BeHurtInfo& hit);
float GetAttackDirWithOriDir(const BeHurtInfo& hit);

// The character's first action of that class; null also for no character.
template <class Action>
Action* ActionOf(const CharacterTotalController* total) {
    return total && total->actionManager ? total->actionManager->FindAction<Action>() : nullptr;
}
// Both do nothing to a character without the action that it takes. The copies count as hit by `damage` already.
void EnterPassiveState(const CharacterTotalController* total, PassiveStateType state, float seconds, bool freezeMotor = false);
void Divide(const CharacterTotalController* total, DamageBattleComponent* damage);

// A chance from 0 to 1, cut to whole percent.
bool RollPercent(float chance);

}  // namespace tallivar
