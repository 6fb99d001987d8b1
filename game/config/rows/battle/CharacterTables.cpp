/*
 * Describes the columns of the tables for attributes, levels, heroes and skills. The rows refer to
 * one another by number: a hero's `statusID` leads to its initial attributes in "auttribute", its
 * `skillIDs` lead to "AgentSkill", and the IDs in "LevelGrow" are those of "auttribute". The RowOf
 * marks record these links. The strings are the names that the tables use, and renaming a C++
 * member doesn't change them, so their spelling has to match the tables, however odd it is.
 */
#include "game/config/rows/battle/CharacterTables.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

void AuttributeVO::Describe(Fields<AuttributeVO>& f) {
    f("roleID", &AuttributeVO::roleID);
    f("roleName", &AuttributeVO::roleName).Mark(cell::TextId);
    f("isBoss", &AuttributeVO::isBoss);
    f("strength", &AuttributeVO::strength);
    f("agility", &AuttributeVO::agility);
    f("intellect", &AuttributeVO::intellect);
    // The members marked AboveZero in this row start at 0 in the struct, so a value that was never
    // filled in doesn't satisfy the mark.
    f("maxHP", &AuttributeVO::maxHP).Mark(cell::AboveZero);
    f("attackValue", &AuttributeVO::attackValue);
    f("specialAttackValue", &AuttributeVO::specialAttackValue);
    f("hitValue", &AuttributeVO::hitValue);
    f("baseHit", &AuttributeVO::baseHit).Mark(cell::AboveZero);
    f("defenseValue", &AuttributeVO::defenseValue);
    f("baseRecovery", &AuttributeVO::baseRecovery).Mark(cell::AboveZero);
    f("recoveryValue", &AuttributeVO::recoveryValue);
    // The member is an int, so it holds whole percents only.
    f("critRate", &AuttributeVO::critRate);
    f("critAddition", &AuttributeVO::critAddition);
    f("baseCritAddition", &AuttributeVO::baseCritAddition);
    f("speedValue", &AuttributeVO::speedValue);
    f("speedAddValue", &AuttributeVO::speedAddValue);
    // Smaller is faster: 0.5 seconds between shots makes two shots a second, and 0 would give no
    // finite rate.
    f("attackSpeedValue", &AuttributeVO::attackSpeedValue).Mark(cell::AboveZero);
    f("attackSpeedAdditonValue", &AuttributeVO::attackSpeedAdditonValue);
    f("dodgeRate", &AuttributeVO::dodgeRate);
    f("luckValue", &AuttributeVO::luckValue);
    f("hpRecoverValue", &AuttributeVO::hpRecoverValue);
    f("haste", &AuttributeVO::haste);
    f("bounce", &AuttributeVO::bounce);
    f("through", &AuttributeVO::through);
    f("split", &AuttributeVO::split);
    f("trace", &AuttributeVO::trace);
    f("bulletDamageUp", &AuttributeVO::bulletDamageUp);
    f("sputtering", &AuttributeVO::sputtering);
    f("bulletSpeedUp", &AuttributeVO::bulletSpeedUp);
    f("scale", &AuttributeVO::scale).Mark(cell::AboveZero);
}
REGISTER_TABLE(AuttributeCfg, "auttribute", "{roleID}({roleName})");

void RoleAuttributeVO::Describe(Fields<RoleAuttributeVO>& f) {
    f("roleID", &RoleAuttributeVO::roleID);
    // Unlike the name in AuttributeVO, this one isn't marked as the id of a text.
    f("roleName", &RoleAuttributeVO::roleName);
}
REGISTER_TABLE(RoleAuttributeCfg, "roleAuttribute", "{roleID}({roleName})");

void AttributeLimitRangeVO::Describe(Fields<AttributeLimitRangeVO>& f) {
    f("attribute", &AttributeLimitRangeVO::attribute);
    f("min", &AttributeLimitRangeVO::min);
    f("max", &AttributeLimitRangeVO::max);
    // The mark lists three headings for this column, separated by semicolons.
    f("describe", &AttributeLimitRangeVO::describe).Mark(cell::Column, "describe;des;desc").Mark(cell::TextId).Mark(cell::MayLack);
    f("isPercent", &AttributeLimitRangeVO::isPercent);
}
REGISTER_TABLE(AttributeLimitRangeCfg, "attributeLimitRange", "{attribute}");

void LevelUpNeedVO::Describe(Fields<LevelUpNeedVO>& f) {
    f("level", &LevelUpNeedVO::level);
    // A level that needs no experience would be complete as soon as it is reached.
    f("needExp", &LevelUpNeedVO::needExp).Mark(cell::AboveZero);
}
REGISTER_TABLE(LevelUpNeedCfg, "LevelUpNeed", "{level}({needExp})");

void LevelGrowVO::Describe(Fields<LevelGrowVO>& f) {
    f("ID", &LevelGrowVO::ID).Mark(cell::RowOf, "auttribute");
    f("level", &LevelGrowVO::level);
    f("strengthGrow", &LevelGrowVO::strengthGrow);
    f("agilityGrow", &LevelGrowVO::agilityGrow);
    f("intellectGrow", &LevelGrowVO::intellectGrow);
}
REGISTER_TABLE(LevelGrowCfg, "LevelGrow", "{ID}({level})");

// An ID has a row for each of its levels, so neither number identifies a row alone. The key is
// both numbers without a separator: ID 1001 and level 5 give "10015". Code that looks up a row has
// to build the key in the same way.
std::string LevelGrowVO::Key() const { return Format("{0}{1}", ID, level); }

void MainAttributeTransVO::Describe(Fields<MainAttributeTransVO>& f) {
    // This is the attribute whose points are converted, and the other columns are the gain for one
    // point. If `maxHP` is 2 in the row for strength, 10 points of strength add 20.
    f("attributeType", &MainAttributeTransVO::attributeType);
    f("maxHP", &MainAttributeTransVO::maxHP);
    f("attackValue", &MainAttributeTransVO::attackValue);
    f("specialAttackValue", &MainAttributeTransVO::specialAttackValue);
    f("defenseValue", &MainAttributeTransVO::defenseValue);
    f("attackSpeedAdditonValue", &MainAttributeTransVO::attackSpeedAdditonValue);
    // A float, although AuttributeVO holds its rate as an int, so one point can add a fraction.
    f("critRate", &MainAttributeTransVO::critRate);
    f("critAddition", &MainAttributeTransVO::critAddition);
}
REGISTER_TABLE(MainAttributeTransCfg, "MainAttributeTrans", "{attributeType}");

void AgentVO::Describe(Fields<AgentVO>& f) {
    f("id", &AgentVO::id);
    f("icon", &AgentVO::icon).Mark(cell::Icon);
    f("name", &AgentVO::name).Mark(cell::TextId);
    f("describe", &AgentVO::describe).Mark(cell::TextId);
    f("describe2", &AgentVO::describe2).Mark(cell::TextId);
    // Separate from the hero's own `id`, so several heroes can share one row of attributes.
    f("statusID", &AgentVO::statusID).Mark(cell::RowOf, "auttribute");
    // The member is a list, and each number in it refers to a skill.
    f("skillIDs", &AgentVO::skillIDs).Mark(cell::RowOf, "AgentSkill");
    f("unlockCondition", &AgentVO::unlockCondition);
    f("onlyShowAfterUnlock", &AgentVO::onlyShowAfterUnlock);
}
REGISTER_TABLE(AgentCfg, "Agent", "{id}({name})");

void AgentSkillVO::Describe(Fields<AgentSkillVO>& f) {
    f("id", &AgentSkillVO::id);
    f("icon", &AgentSkillVO::icon).Mark(cell::Icon);
    // The name and both descriptions are I18n members here but Text members in AgentVO. Their
    // cells are marked alike in both tables.
    f("name", &AgentSkillVO::name).Mark(cell::TextId);
    f("describe", &AgentSkillVO::describe).Mark(cell::TextId);
    f("describe2", &AgentSkillVO::describe2).Mark(cell::TextId);
    // A list, so a skill can have several of these texts or none.
    f("extraDesID", &AgentSkillVO::extraDesID).Mark(cell::TextId);
    f("unlockCondition", &AgentSkillVO::unlockCondition);
    // The three cost columns belong together. The type decides which goods the ID refers to, so
    // the ID can't be tied to a single table with RowOf. The amount isn't marked AboveZero because
    // 0 is valid and makes the skill free.
    f("handbookUnlockCostType", &AgentSkillVO::handbookUnlockCostType).Mark(cell::Goods);
    f("handbookUnlockCostID", &AgentSkillVO::handbookUnlockCostID);
    f("handbookUnlockCostNum", &AgentSkillVO::handbookUnlockCostNum);
}
REGISTER_TABLE(AgentSkillCfg, "AgentSkill", "{id}({name})");

}  // namespace tallivar
