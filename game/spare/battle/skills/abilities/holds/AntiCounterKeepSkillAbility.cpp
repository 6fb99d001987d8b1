/*
 * Reports the hold of the button to the animator through an integer parameter, which is 2 while
 * the skill is kept and 0 once the hold stops.
 */
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/common/Numerics.h"

namespace tallivar {
namespace {

// Keeps the state machine in the second phase while the button is held.
class AntiCounterKeepSkillAbility final : public ReleaseSkillAbility {
public:
    static void Describe(Fields<AntiCounterKeepSkillAbility>& f) {
        f.Base<ReleaseSkillAbility>();
        f("antiTime", &AntiCounterKeepSkillAbility::antiTime_);
    }

    void KeepSkill() override { WriteParameter(2); }
    void StopKeepSkill() override { WriteParameter(0); }

private:
    void WriteParameter(int value) const {
        // The skill manager supplies the parameter that belongs to this ability, so the name isn't
        // fixed here. Without a character or an animator the write is skipped.
        if (total && total->Animator()) total->Animator()->SetInt(total->skillManager->GetSkillParameter(this), value);
    }

    FloatNumeric antiTime_{0.3f};
};
REGISTER(AntiCounterKeepSkillAbility);

}  // namespace
}  // namespace tallivar
