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

// The prototypes of all rules, which lie in content/rules, and what their files share: the global variables and the words.
class AffixesEffectDataManager : public AssetSingleton<AffixesEffectDataManager> {
public:
    static void Describe(Fields<AffixesEffectDataManager>& f);

    // Null for a rule that there isn't. The two that Get log that
    const AffixesEffectPrototype* FindAffixesEffectByID(int id) const;
    const AffixesEffectPrototype* GetAffixesEffectByID(int id) const;
    const AffixesEffectPrototype* GetAffixesEffectByUID(std::int64_t uid) const;
    const std::map<int, AffixesEffectPrototype*>& TriggerList() const { return byID_; }

    // With their defaults. A variable's uid is its place here.
    const std::vector<AffixVariable>& GlobalVariable() const { return globalVariables_; }

    // What every hero carries through a run.
    std::vector<int> heroRules;

    // Editing. A new rule takes the place of one with the same id; a faulty one throws JsonError. Instances keep the prototype they have
    const AffixesEffectPrototype& AddTrigger(int id, const Json& file);
    void RemoveTriggerByUID(std::int64_t uid);
    void SetTip(int id, std::string tip);
    std::string GetTip(int id) const;

private:
    void Gather();

    Json variableDefaults_;
    std::map<std::string, std::string> words_;
    std::vector<AffixVariable> globalVariables_;
    std::vector<std::shared_ptr<AffixesEffectPrototype>> byUID_;  // also those that were removed
    std::map<int, AffixesEffectPrototype*> byID_;
};

}  // namespace tallivar
