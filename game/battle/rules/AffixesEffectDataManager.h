#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/fields/Json.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/battle/rules/AffixesEffectPrototype.h"

namespace tallivar {

// Holds the prototypes of all rules, which are read from content/rules, and the global variables and abbreviations that the rule files
// share.
class AffixesEffectDataManager : public AssetSingleton<AffixesEffectDataManager> {
public:
    static void Describe(Fields<AffixesEffectDataManager>& f);

    // These functions find a rule's prototype, and return null if there is none. The two Get functions also log that
    const AffixesEffectPrototype* FindAffixesEffectByID(int id) const;
    const AffixesEffectPrototype* GetAffixesEffectByID(int id) const;
    const AffixesEffectPrototype* GetAffixesEffectByUID(std::int64_t uid) const;
    const std::map<int, AffixesEffectPrototype*>& TriggerList() const { return byID_; }

    // The global variables with their default values. The index in this list is the variable's uid.
    const std::vector<AffixVariable>& GlobalVariable() const { return globalVariables_; }

    // The ids of the rules that every hero has during a run.
    std::vector<int> heroRules;

    // Functions for an editor. A new rule replaces the one with the same id, but rules that are already active don't change. A faulty file
    // throws JsonError
    const AffixesEffectPrototype& AddTrigger(int id, const Json& file);
    void RemoveTriggerByUID(std::int64_t uid);
    void SetTip(int id, std::string tip);
    std::string GetTip(int id) const;

private:
    void Gather();

    Json variableDefaults_;
    std::map<std::string, std::string> words_;
    std::vector<AffixVariable> globalVariables_;
    std::vector<std::shared_ptr<AffixesEffectPrototype>> byUID_;  // rules by their UID, including those that were replaced or removed
    std::map<int, AffixesEffectPrototype*> byID_;
};

}  // namespace tallivar
