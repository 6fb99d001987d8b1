/*
 * Reacts to the death of a character by releasing one of its own skills or an entity. Prepare
 * subscribes to the death event, Check decides whether the reaction goes ahead, and Act does the
 * release. The skill variant draws a chance in Check, while the auto-fear variant tests its
 * conditions inside Act and then hands over to its base class.
 */
#include "game/battle/passives/defence/DeadSkillAbility.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/skills/entities/roles/Companions.h"
#include "game/common/RandomValues.h"

namespace tallivar {

void DeadSkillAbility::Prepare() { Listen(total->onDeadAction1, Reacting()); }

void DeadReleaseSkillAbility::Describe(Fields<DeadReleaseSkillAbility>& f) {
    f.Base<SkillAbility>();
    f("releaseProbability", &DeadReleaseSkillAbility::releaseProbability);
    f("releaseAbilityID", &DeadReleaseSkillAbility::releaseAbilityID);
}
REGISTER(DeadReleaseSkillAbility);

// While skills are disabled, no random number is drawn. With a probability of 0.25, draws up to
// and including 0.25 pass.
bool DeadReleaseSkillAbility::Check(CharacterTotalController&) {
    return AreSkillsEnabled() && Range(0.f, 1.f) <= releaseProbability.FinalValue();
}
void DeadReleaseSkillAbility::Act(CharacterTotalController& dead) { ReleaseOwnSkill(dead, releaseAbilityID); }

class DeadReleaseEntitySkillAbility : public DeadSkillAbility, public EnhanceFed {
public:
    // Releases the entity slightly in front of the dead character.
    void Act(CharacterTotalController& dead) override { ReleaseEntity(*this, dead.Position() + Vec3(0, dead.Height() / 2, -0.02f)); }
};
REGISTER(DeadReleaseEntitySkillAbility);

class DeadReleaseAutoFearEntitySkillAbility : public DeadReleaseEntitySkillAbility {
public:
    static void Describe(Fields<DeadReleaseAutoFearEntitySkillAbility>& f) {
        f.Base<SkillAbility>();
        f("GenerateIgnoreTags", &DeadReleaseAutoFearEntitySkillAbility::GenerateIgnoreTags);
    }
    void Act(CharacterTotalController& dead) override {
        // A refusal here comes after Check, so the reaction has already been accepted by then.
        if (AutoFearSkillEntity::Generable() && !dead.entityTags.HasAny(GenerateIgnoreTags)) DeadReleaseEntitySkillAbility::Act(dead);
    }

    EntityTagList GenerateIgnoreTags;
};
REGISTER(DeadReleaseAutoFearEntitySkillAbility);

}  // namespace tallivar
