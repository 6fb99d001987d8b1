/*
 * Names the fields of the skill settings for loading and registers the asset type with its folder.
 */
#include "game/battle/skills/SkillDataBase.h"

#include "engine/assets/AssetKind.h"

namespace tallivar {

void SkillDataBase::Describe(Fields<SkillDataBase>& f) {
    f("cdTime", &SkillDataBase::cdTime);
    f("mpConsume", &SkillDataBase::mpConsume);
}
REGISTER_ASSET(SkillDataBase, .folder = "skills");

}  // namespace tallivar
