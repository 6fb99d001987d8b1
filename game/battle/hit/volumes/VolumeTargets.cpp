/*
 * Finds targets by asking `FindTotalManager` for characters near a point and then filtering the
 * result by their status and the volume's own rules.
 */
#include "game/battle/hit/volumes/VolumeTargets.h"

#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

bool CanBeTargeted(const CharacterTotalController& total) { return total.status && !total.status->IsDead() && !total.status->isHide; }

Scratch<Loan<CharacterTotalController>> TargetsWithin(const BattleObjectTrigger& volume, Vec3 centre, float radius) {
    Scratch<EntityTag> tags;
    // Both tag lists go into one query, so a character listed only in `extraValidList` is found
    // too.
    for (const EntityTagList* list : {&volume.validList, &volume.extraValidList}) tags->insert(tags->end(), list->begin(), list->end());

    Scratch<Loan<CharacterTotalController>> targets;
    for (CharacterTotalController* total : FindTotalManager::Instance()->QueryTargetsRecycle(TargetQuery::Radius(*tags, centre, radius))) {
        // The query knows only tags and distance, so dead, hidden and disallowed characters are
        // dropped here.
        if (CanBeTargeted(*total) && volume.MayActOn(total->EntityTags().Mask())) targets->push_back(total);
    }
    return targets;
}

}  // namespace tallivar
