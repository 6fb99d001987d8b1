#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/battle/rules/AffixVariable.h"
#include "game/battle/rules/events/AffixesEffectTriggerType.h"
#include "game/battle/rules/language/Node.h"

namespace tallivar {

template <class T>
class Fields;

// The definition of a rule as read from its file: if one of the events is raised and the conditions are met, the actions run. All instances
// of the rule share the prototype, which doesn't change after it was read.
class AffixesEffectPrototype {
public:
    bool IsTrigger(AffixesEffectTriggerType type) const;
    bool IsNoneCD() const { return !paramEventCD; }

    // Describes only the assets that the rule uses, so that they can be preloaded.
    static void Describe(Fields<AffixesEffectPrototype>& f);

    int ID = 0;
    std::int64_t UID = 0;  // position of the rule in the order in which the rules were read
    std::string tip;       // a note by the author of the rule, for an editor

    // The events on which the rule fires, and what else it needs for that: all conditions, its chance, and the end of its cooldown. Without
    // a chance it always fires
    std::vector<AffixesEffectTriggerType> Events;
    std::vector<rules::Node> Conditions;
    rules::Node paramEventChance, paramEventCD;
    bool isSingleTimes = false, startWithCD = false;
    float startCDTime = 0;

    std::vector<rules::Node> Actions;
    std::vector<AffixVariable> localVariableList;  // the rule's own variables with their default values

    // Names and ids that the rule's file contains as constants. They are used to preload assets and to check the content
    std::vector<std::string> projectiles, sounds, effects, skillEntities, roles;
    std::vector<int> buffs, ruleIds, ruleGroups, enhancements, randomTags;
};

}  // namespace tallivar
