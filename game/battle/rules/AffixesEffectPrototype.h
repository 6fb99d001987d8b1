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

// A rule as its file tells it: when one of these events comes, and the conditions hold, run these actions. Its instances share it, and
// nothing changes it once it is read.
class AffixesEffectPrototype {
public:
    bool IsTrigger(AffixesEffectTriggerType type) const;
    bool IsNoneCD() const { return !paramEventCD; }

    // Describes what it mentions, and nothing else.
    static void Describe(Fields<AffixesEffectPrototype>& f);

    int ID = 0;
    std::int64_t UID = 0;  // counts the rules in the order of reading
    std::string tip;       // a note for the author

    // When it fires. Without a chance it always does
    std::vector<AffixesEffectTriggerType> Events;
    std::vector<rules::Node> Conditions;
    rules::Node paramEventChance, paramEventCD;
    bool isSingleTimes = false, startWithCD = false;
    float startCDTime = 0;

    std::vector<rules::Node> Actions;
    std::vector<AffixVariable> localVariableList;  // with their defaults

    // What it names by constants, for the warm-ups and the content check
    std::vector<std::string> projectiles, sounds, effects, skillEntities, roles;
    std::vector<int> buffs, ruleIds, ruleGroups, enhancements, randomTags;
};

}  // namespace tallivar
