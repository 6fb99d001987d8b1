// Functions that many passive skills use.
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

// The base class of passive skills that depend on an enhancement. It stores the enhancement, and passes it to the skill entities that the
// skill releases.
class EnhanceFed : public IEnhanceAssociation {
public:
    void BeforeAbilityAction(SkillAbility& skill) override;
    void AddEnhance(BaseEnhanceTemplate* enhance) final;
    void EnhanceLevelUp(BaseEnhanceTemplate* enhance) final { AddEnhance(enhance); }

protected:
    ~EnhanceFed() = default;
    // Called with the enhancement's `CurrentValue`, a number that depends on its level.
    virtual void TakeEnhanceValue(float value) {}

private:
    Ref<BaseEnhanceTemplate> currentEnhance_;
};

// Armed::Yes lets a released skill entity hit the targets of the skill's owner, and Armed::No doesn't change whom it hits. ReleaseEntities
// releases `count` skill entities, each at the position that `place` returns for its index.
enum class Armed { Yes, No };
void ReleaseEntities(SkillAbility& ability, int count, FunctionRef<Vec3(int index)> place, Armed armed = Armed::Yes);
void ReleaseEntity(SkillAbility& ability, Vec3 place, Armed armed = Armed::Yes);
// Releases skill entities of the ability at the position of its owner.
void ReleaseEntitiesAtOwner(SkillAbility& ability, int count = 1);

// Returns the centre of the hurt body that was hit
Vec3 CentreOfHitBody(const BeHurtInfo& hit);
Vec3 ScatterDirection();

// Releases another skill of the owner at once, if the owner has it and it is ready.
void ReleaseOwnSkill(CharacterTotalController& owner, std::string_view skillID, CharacterTotalController* target = nullptr);
// Creates an ability from a template, as a child of the character's SkillManager. It must still be added there.
SkillAbility& CopyAbilityFor(CharacterTotalController& owner, const Template& ability);

// AddToRate adds to the damage factor of a hit. ForceCrit makes it a critical hit
void AddToRate(BeHurtInfo& hit, float rate);
void ForceCrit(BeHurtInfo& hit);
// Returns a positive number if the hit came from the side that the target is facing. Without a hurt body the result is 1.
// GetAttackDirWithOriDir uses the direction in which the target was facing when it was hit.
float GetAttackDir(const BeHurtInfo& hit);
float GetAttackDirWithOriDir(const BeHurtInfo& hit);

// Returns the character's first action of this class, or null. The character can be null.
template <class Action>
Action* ActionOf(const CharacterTotalController* total) {
    return total && total->actionManager ? total->actionManager->FindAction<Action>() : nullptr;
}
// EnterPassiveState starts a status effect, and Divide splits a creature into copies. Both do nothing if the character lacks the required
// action. The copies count as already hit by `damage`
void EnterPassiveState(const CharacterTotalController* total, PassiveStateType state, float seconds, bool freezeMotor = false);
void Divide(const CharacterTotalController* total, DamageBattleComponent* damage);

// Returns true with the given probability, from 0 to 1. It is truncated to whole percent.
bool RollPercent(float chance);

}  // namespace tallivar
