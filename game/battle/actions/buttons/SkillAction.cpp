#include "game/battle/actions/buttons/SkillAction.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/states/StateTags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillManager.h"

namespace tallivar {

void SkillAction::Describe(Fields<SkillAction>& f) {
    f.Base<ButtonAction>();
    f("skillID", &SkillAction::skillID);
}
REGISTER(SkillAction);

bool SkillAction::DownAction(float) {
    SkillManager* skills = Total()->skillManager.Get();
    if (!skills || !skills->Enable()) return false;
    releaseHash_ = skills->ReleaseSkill(skills->GetSkillAbility(skillID));
    return releaseHash_.has_value();
}

bool SkillAction::PressAction(float) {
    SkillAbility* ability = Released();
    if (ability) ability->KeepSkill();
    return ability;
}

bool SkillAction::UpAction(float) {
    SkillAbility* ability = Released();
    if (ability) ability->StopKeepSkill();
    return ability;
}

SkillAbility* SkillAction::Released() const {
    const SkillManager* skills = Total()->skillManager.Get();
    return skills && skills->Enable() && releaseHash_ ? skills->GetReleaseSkill(*releaseHash_) : nullptr;
}

PressResult DodgeAction::TryDown(float dt) {
    CharacterTotalController& total = *Total();
    if (total.IsDead()) return PressResult::Refused;
    if (DodgeSkillAbility::IsDodging(total) || !SkillAction::DownAction(dt)) return PressResult::TooEarly;

    SkillManager& skills = *total.skillManager;
    const std::string_view parameter = skills.GetSkillParameter(skills.GetSkillAbility(skillID));
    StateMachine& machine = *total.Animator();
    machine.Update(0);
    const bool isTaken = machine.Main().IsTagged(parameter);
    skills.CloseParameter(parameter);
    if (isTaken) return PressResult::Taken;
    return IsOverpowered(machine) ? PressResult::TooEarly : PressResult::BusyWithOther;
}
REGISTER(DodgeAction);

}  // namespace tallivar
