/*
 * Ties the columns of the tables for buffs, enhancements, affixes and talents to the fields of
 * their rows. The marks say what a cell's value refers to, such as a text, an icon, a price or a
 * row of another table. These references link the tables: a talent set lists talents, and a talent
 * lists groups of affixes. Apart from that, the only calculation is the value of an enhancement at
 * a given level.
 */
#include "game/config/rows/battle/EnhanceTables.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

void BuffVO::Describe(Fields<BuffVO>& f) {
    f("ID", &BuffVO::ID);
    f("name", &BuffVO::name).Mark(cell::TextId);
    f("describe", &BuffVO::describe).Mark(cell::TextId);
    f("showInUI", &BuffVO::showInUI);
}
REGISTER_TABLE(BuffCfg, "Buff", "{ID}({@name})");

void EnhanceTemplateVO::Describe(Fields<EnhanceTemplateVO>& f) {
    f("id", &EnhanceTemplateVO::id);
    f("nameID", &EnhanceTemplateVO::nameID).Mark(cell::TextId);
    f("effectDesID", &EnhanceTemplateVO::effectDesID).Mark(cell::TextId);
    f("extraDesID", &EnhanceTemplateVO::extraDesID).Mark(cell::TextId);
    // The two extra descriptions are also marked as ones that may lack a text, unlike the name and
    // the effect texts above.
    f("describe1ID", &EnhanceTemplateVO::describe1ID).Mark(cell::TextId).Mark(cell::MayLack);
    f("describe2ID", &EnhanceTemplateVO::describe2ID).Mark(cell::TextId).Mark(cell::MayLack);
    f("quality", &EnhanceTemplateVO::quality);
    f("sortRule", &EnhanceTemplateVO::sortRule);
    f("icon", &EnhanceTemplateVO::icon).Mark(cell::Icon);
    f("buyCost", &EnhanceTemplateVO::buyCost).Mark(cell::Price);
    f("sellCost", &EnhanceTemplateVO::sellCost).Mark(cell::Price);
    f("needSeriesEnhance", &EnhanceTemplateVO::needSeriesEnhance);
    f("needSeriesTypes", &EnhanceTemplateVO::needSeriesTypes);
    // Refers to other rows of this same table.
    f("needEnhanceID", &EnhanceTemplateVO::needEnhanceID).Mark(cell::RowOf, "EnhanceTemplate");
    f("seriesType", &EnhanceTemplateVO::seriesType);
    f("slotType", &EnhanceTemplateVO::slotType);
    f("enhanceTags", &EnhanceTemplateVO::enhanceTags);
    f("hasEnhanceLevel", &EnhanceTemplateVO::hasEnhanceLevel);
    f("enhanceLevelLimit", &EnhanceTemplateVO::enhanceLevelLimit);
    f("levelValues", &EnhanceTemplateVO::levelValues);
    f("levelUpValue", &EnhanceTemplateVO::levelUpValue);
    f("skillName", &EnhanceTemplateVO::skillName);
    f("unlockCondition", &EnhanceTemplateVO::unlockCondition);
    f("handbookUnlockCostType", &EnhanceTemplateVO::handbookUnlockCostType).Mark(cell::Goods);
    f("handbookUnlockCostID", &EnhanceTemplateVO::handbookUnlockCostID);
    f("handbookUnlockCostNum", &EnhanceTemplateVO::handbookUnlockCostNum);
}
REGISTER_TABLE(EnhanceTemplateCfg, "EnhanceTemplate", "{id}({@nameID})");

// Levels up to the end of the list take their listed value, and each level beyond adds
// `levelUpValue` to the last one. With the values 10 and 15 and a step of 3, level 2 gives 15 and
// level 4 gives 15 + 2 * 3 = 21. Levels below 1 count as level 1. `enhanceLevelLimit` isn't
// applied here, so a caller that needs the limit must apply it first.
float EnhanceTemplateVO::ValueAtLevel(int level) const {
    // Must come first: without listed values there is no last one to build on, and the clamp below
    // would get an upper bound of 0 under its lower bound of 1.
    if (levelValues.empty()) return 0;
    // Signed, so that `level - listed` can go below 0 and be cut off by the max instead of
    // wrapping round to a huge number.
    const int listed = static_cast<int>(levelValues.size());
    return levelValues[std::clamp(level, 1, listed) - 1] + levelUpValue * static_cast<float>(std::max(level - listed, 0));
}

void EnhanceEchoVO::Describe(Fields<EnhanceEchoVO>& f) {
    f("id", &EnhanceEchoVO::id);
    f("type", &EnhanceEchoVO::type);
    // The two lists are read in pairs, the number at an index belonging to the series at the same
    // index, so they must be equally long.
    f("count", &EnhanceEchoVO::count).Mark(cell::AsLongAs, "type");
    f("rewardID", &EnhanceEchoVO::rewardID);
}
REGISTER_TABLE(EnhanceEchoCfg, "EnhanceEcho", "{id}({rewardID})");

void AffixesVO::Describe(Fields<AffixesVO>& f) {
    f("id", &AffixesVO::id);
    f("name", &AffixesVO::name).Mark(cell::TextId);
    f("describe", &AffixesVO::describe).Mark(cell::TextId);
    f("EffectList", &AffixesVO::EffectList);
}
REGISTER_TABLE(AffixesCfg, "Affixes", "{id}");

void TalentVO::Describe(Fields<TalentVO>& f) {
    f("id", &TalentVO::id);
    f("name", &TalentVO::name).Mark(cell::TextId);
    f("describe", &TalentVO::describe).Mark(cell::TextId);
    f("icon", &TalentVO::icon).Mark(cell::Icon);
    f("maxLv", &TalentVO::maxLv);
    // The position stands for the level: the entry at index 0 belongs to level 1. Inserting an
    // entry shifts all later levels, and `upgradeCost` has to be shifted with it.
    f("affixesIDList", &TalentVO::affixesIDList).Mark(cell::RowOf, "Affixes");
    f("upgradeCost", &TalentVO::upgradeCost).Mark(cell::Price);
}
REGISTER_TABLE(TalentCfg, "Talent", "{id}({@describe})");

void TalentSetVO::Describe(Fields<TalentSetVO>& f) {
    f("id", &TalentSetVO::id);
    f("talent1List", &TalentSetVO::talent1List).Mark(cell::RowOf, "Talent");
    f("talent2List", &TalentSetVO::talent2List).Mark(cell::RowOf, "Talent");
    f("talent3List", &TalentSetVO::talent3List).Mark(cell::RowOf, "Talent");
}
REGISTER_TABLE(TalentSetCfg, "TalentSet", "{id}");

}  // namespace tallivar
