/*
 * Loads the rule prototypes and looks them up by id or UID. Once the settings are read, Gather()
 * converts the global variables and then parses the rule files through AddTrigger(). A prototype
 * is owned by a list that only grows, while a map from ids points to the current ones. Replacing
 * or removing a rule therefore changes only the map, and pointers to the old prototype stay valid.
 */
#include "game/battle/rules/AffixesEffectDataManager.h"

#include <utility>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "game/battle/rules/language/Literals.h"
#include "game/battle/rules/language/RuleFile.h"
#include "game/common/Lists.h"
#include "game/config/settings/Prototypes.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

void AffixesEffectDataManager::Describe(Fields<AffixesEffectDataManager>& f) {
    f("GlobalVariable", &AffixesEffectDataManager::variableDefaults_);
    f("words", &AffixesEffectDataManager::words_);
    f("heroRules", &AffixesEffectDataManager::heroRules).Mark(PrototypeIn, "rules");
    f.AfterReading(&AffixesEffectDataManager::Gather);
}
REGISTER_SETTINGS(AffixesEffectDataManager);

void AffixesEffectDataManager::Gather() {
    // Must come before the rule files, which are parsed with these variables. After an error the
    // files are still read, with the list as it was.
    try {
        globalVariables_ = rules::ReadVariables(variableDefaults_);
    } catch (const JsonError& error) {
        The<Assets>().Complain("settings/AffixesEffectDataManager.json", Format("GlobalVariable: {0}", error.what()));
    }
    ReadPrototypeFiles("rules", [&](const PrototypeFile& file) { AddTrigger(file.id, file.json); });
}

const AffixesEffectPrototype* AffixesEffectDataManager::FindAffixesEffectByID(int id) const { return GetData(byID_, id); }

const AffixesEffectPrototype* AffixesEffectDataManager::GetAffixesEffectByID(int id) const {
    const AffixesEffectPrototype* rule = FindAffixesEffectByID(id);
    if (!rule) Log::Error("想要获取不存在ID的词缀效果:{0}", id);  // there is no rule with this id
    return rule;
}

const AffixesEffectPrototype* AffixesEffectDataManager::GetAffixesEffectByUID(std::int64_t uid) const {
    // Searches only the current rules, so the UID of a replaced or removed rule isn't found.
    for (const auto& [id, rule] : byID_) {
        if (rule->UID == uid) return rule;
    }
    Log::Error("想要获取不存在UID的词缀效果:{0}", uid);  // there is no rule with this uid
    return nullptr;
}

const AffixesEffectPrototype& AffixesEffectDataManager::AddTrigger(int id, const Json& file) {
    // Parses before anything is stored, so a faulty file leaves the existing rule in place.
    auto rule = std::make_shared<AffixesEffectPrototype>(rules::ReadRuleFile(file, globalVariables_, words_));
    rule->ID = id;
    // The UID is the index that the rule is about to get: with three rules stored, the next gets
    // 3. As the list never shrinks, no UID is given out twice.
    rule->UID = std::ssize(byUID_);
    byID_[id] = rule.get();
    return *byUID_.emplace_back(std::move(rule));
}

void AffixesEffectDataManager::RemoveTriggerByUID(std::int64_t uid) {
    if (std::erase_if(byID_, [&](const auto& entry) { return entry.second->UID == uid; }) > 0) return;
    Log::Error("尝试删除不存在UID的词缀效果:{0}", uid);  // can't remove a rule that doesn't exist
}

void AffixesEffectDataManager::SetTip(int id, std::string tip) {
    if (AffixesEffectPrototype* rule = GetData(byID_, id)) rule->tip = std::move(tip);
}

std::string AffixesEffectDataManager::GetTip(int id) const {
    const AffixesEffectPrototype* rule = FindAffixesEffectByID(id);
    return rule ? rule->tip : "";
}

}  // namespace tallivar
