#include "game/battle/skills/SummonSkillData.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/actions/SpawnAround.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void SummonSkillData::Describe(Fields<SummonSkillData>& f) {
    f("enemyAssetData", &SummonSkillData::enemyAssetData);
    f("radius", &SummonSkillData::radius);
    f("maxExitCount", &SummonSkillData::maxExitCount);
    f("singleTimesSummonCount", &SummonSkillData::singleTimesSummonCount);
}

void SummonSkillData::Init(CharacterTotalController& owner) { owner_ = owner; }

std::vector<Ref<CharacterTotalController>> SummonSkillData::Summon(int count,
                                                                   const std::function<void(CharacterTotalController&)>& onDead) const {
    if (!owner_) return {};
    return SpawnAround(*owner_, enemyAssetData.prefabID, count, radius, onDead);
}

}  // namespace tallivar
