/*
 * Builds one rule prototype from its JSON. The plain members are read first, then a NodeReader
 * made from the rule, the globals and the words turns chance, cooldown, conditions and actions
 * into nodes. The variables and the module's word therefore have to be in place before the reader
 * is made. Errors leave as exceptions, so no half-read rule is returned.
 */
#include "game/battle/rules/language/RuleFile.h"

#include <utility>

#include "engine/assets/JsonPlaces.h"
#include "engine/core/text/Format.h"
#include "game/battle/rules/language/Families.h"
#include "game/battle/rules/language/Literals.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar::rules {
namespace {

// Keeps the order and any duplicates of the list. A single unknown name rejects the whole rule.
std::vector<AffixesEffectTriggerType> ReadEvents(const Json& list) {
    if (list.Size() == 0) list.Expected("a list of events");
    std::vector<AffixesEffectTriggerType> events;
    for (const Json& name : list.Items()) {
        const auto event = EventNamed(name.Text());
        if (!event) throw JsonError(Format("\"{0}\" is no event", name.Text()));
        events.push_back(*event);
    }
    return events;
}

// Declares what a module's rule can use: the variable that holds the enhancement's level, and the word "value" for the module's value at
// that level.
void DeclareModule(int id, AffixesEffectPrototype& rule, Words& words) {
    rule.localVariableList.push_back({TallivarGameConfigSetting::instance()->LevelParameterStr, VariableType::Integer, 1});
    // For module 42 the word becomes "EnhanceValueAtLevel(42, level)". It replaces any earlier
    // meaning of "value", but only in this rule's copy of the words.
    words["value"] = Format("EnhanceValueAtLevel({0}, level)", id);
    rule.enhancements.push_back(id);
}

}  // namespace

AffixesEffectPrototype ReadRuleFile(const Json& json, std::span<const AffixVariable> globals, Words words) {
    ExpectOnly(json, {"module", "variables", "on", "chance", "cooldown", "startCooldown", "once", "if", "do", "tip"});
    const auto ifGiven = [&](std::string_view key, auto read) {
        if (const Json* member = json.Find(key)) Within(key, [&] { read(*member); });
    };

    AffixesEffectPrototype rule;
    Within("on", [&] { rule.Events = ReadEvents(json["on"]); });
    // Has to come before the module: this assigns the whole list and would drop the level variable
    // that DeclareModule appends.
    ifGiven("variables", [&](const Json& record) { rule.localVariableList = ReadVariables(record); });
    ifGiven("module", [&](const Json& id) { DeclareModule(id.Int(), rule, words); });
    ifGiven("once", [&](const Json& flag) { rule.isSingleTimes = flag.Flag(); });
    ifGiven("startCooldown", [&](const Json& seconds) { rule.startCDTime = seconds.Float(); });
    ifGiven("tip", [&](const Json& text) { rule.tip = text.Text(); });
    // The member's presence counts, not its value, so a startCooldown of 0 sets the flag too.
    rule.startWithCD = json.Find("startCooldown") != nullptr;
    if (rule.startWithCD && !json.Find("cooldown")) throw JsonError("startCooldown: has no effect without a cooldown");

    NodeReader reader(rule, globals, std::move(words));
    if (const Json* chance = json.Find("chance")) rule.paramEventChance = reader.ReadValue(*chance, FamilyOf<float>(), "chance");
    if (const Json* cooldown = json.Find("cooldown")) rule.paramEventCD = reader.ReadValue(*cooldown, FamilyOf<float>(), "cooldown");
    std::span<const Json> lines;
    ifGiven("if", [&](const Json& list) { lines = list.Items(); });
    // The label takes the number of conditions before the push, so the third line is called if[2].
    // Without an "if" the span is empty and the rule gets no conditions.
    for (const Json& line : lines)
        rule.Conditions.push_back(reader.ReadValue(line, FamilyOf<bool>(), Format("if[{0}]", rule.Conditions.size())));
    rule.Actions = reader.ReadActions(json["do"], "do");
    return rule;
}

}  // namespace tallivar::rules
