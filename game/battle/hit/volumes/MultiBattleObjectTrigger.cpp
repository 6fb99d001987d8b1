/*
 * Looks up a skill entity's volumes in `triggerList`, either as a copied list of all names or as
 * one entry found by name.
 */
#include "game/battle/hit/volumes/MultiBattleObjectTrigger.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

REGISTER(MultiBattleObjectTrigger);

void MultiBattleObjectTrigger::BattleInfo::Describe(Fields<BattleInfo>& f) {
    f("name", &BattleInfo::name);
    f("trigger", &BattleInfo::trigger);
    f("componentTrans", &BattleInfo::componentTrans);
}

void MultiBattleObjectTrigger::Describe(Fields<MultiBattleObjectTrigger>& f) { f("triggerList", &MultiBattleObjectTrigger::triggerList); }

std::vector<std::string> MultiBattleObjectTrigger::TriggerNameList() const {
    std::vector<std::string> names;
    for (const BattleInfo& info : triggerList) names.push_back(info.name);
    return names;
}

// Names are compared in list order, so the first entry wins if two share a name. The pointer
// refers to an element of `triggerList` and becomes invalid if the list is reallocated or that
// entry is removed.
const MultiBattleObjectTrigger::BattleInfo* MultiBattleObjectTrigger::GetBattleInfo(std::string_view name) const {
    const auto found = std::ranges::find(triggerList, name, &BattleInfo::name);
    return found == triggerList.end() ? nullptr : &*found;
}

}  // namespace tallivar
