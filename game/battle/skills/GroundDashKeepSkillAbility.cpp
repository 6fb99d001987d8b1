/*
 * Remembers whether the creature has been on the ground since the skill was last prepared:
 * PrepareSkill clears the flag and starts the cooldown, and the release updates can set it.
 */
#include "game/battle/skills/GroundDashKeepSkillAbility.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/senses/GroundSense.h"

namespace tallivar {

bool GroundDashKeepSkillAbility::PrepareSkill(const SkillArgs& args) {
    isSetOver_ = false;
    PrepareOwnerAndEnemies(args);
    RestartCDIn(CDStartType::InPrepare);
    return true;
}

// A character without a ground sensor counts as being on the ground.
void GroundDashKeepSkillAbility::ReleaseUpdate(const SkillArgs&) {
    const auto* ground = total->rayController ? total->rayController->GetRayHandle<RayHandle3DToGround>() : nullptr;
    // Once set, it stays set even if the creature leaves the ground again.
    if (!ground || ground->IsGround()) isSetOver_ = true;
}
REGISTER(GroundDashKeepSkillAbility);

}  // namespace tallivar
