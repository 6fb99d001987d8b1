// Things that change a character: buffs, enhancements, affixes and talents.
#pragma once

#include <string>

#include "engine/core/Object.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/EnhanceKinds.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/table/Table.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

// The texts of a buff. Its effect is defined by its prototype.
struct BuffVO {
    int ID = 0;
    Text name, describe;
    bool showInUI = false;

    static void Describe(Fields<BuffVO>& f);
};

class BuffCfg : public CSVConfig<BuffVO, BuffCfg> {};

// An enhancement, which can be found or bought in a run: a module, a dish, a prop.
struct EnhanceTemplateVO {
    int id = 0;
    Text nameID;
    List<std::string> effectDesID, extraDesID;
    Text describe1ID, describe2ID;
    int quality = 0;  // rarity, from 1 for the most common
    int sortRule = 0;
    Text icon;
    int buyCost = 0, sellCost = 0;
    bool needSeriesEnhance = false;  // whether only heroes with an enhancement of each of `needSeriesTypes` can get it; not enforced
    List<EnhanceSeriesType> needSeriesTypes;
    List<int> needEnhanceID;
    EnhanceSeriesType seriesType{};
    EnhanceSlotType slotType{};
    List<EnhanceTag> enhanceTags;
    bool hasEnhanceLevel = false;
    int enhanceLevelLimit = 0;
    List<float> levelValues;  // the `value` in the enhancement's rules at level 1, 2...
    float levelUpValue = 0;   // added to the last of `levelValues` for each further level
    List<std::string> skillName;
    UnlockFormula unlockCondition;
    StuffType handbookUnlockCostType{};  // the kind of goods that unlocks it in the handbook; it is free if the amount is 0
    int handbookUnlockCostID = 0, handbookUnlockCostNum = 0;

    float ValueAtLevel(int level) const;
    static void Describe(Fields<EnhanceTemplateVO>& f);
};

class EnhanceTemplateCfg : public CSVConfig<EnhanceTemplateVO, EnhanceTemplateCfg> {};

// A reward for a hero who owns enough enhancements of certain series: `count` has the number for each series in `type`. Nothing in the game
// gives such rewards at present.
struct EnhanceEchoVO {
    int id = 0;
    List<EnhanceSeriesType> type;
    List<int> count;
    int rewardID = 0;

    static void Describe(Fields<EnhanceEchoVO>& f);
};

class EnhanceEchoCfg : public CSVConfig<EnhanceEchoVO, EnhanceEchoCfg> {};

// A group of rules that a character gains and loses together, for instance with a talent. Elsewhere, an affix is a single rule.
struct AffixesVO {
    int id = 0;
    I18n name, describe;
    List<int> EffectList;

    static void Describe(Fields<AffixesVO>& f);
};

class AffixesCfg : public CSVConfig<AffixesVO, AffixesCfg> {};

// A talent, which is learned between runs, level by level.
struct TalentVO {
    int id = 0;
    I18n name, describe;
    Text icon;
    int maxLv = 0;
    List<int> affixesIDList;  // the group of rules (`AffixesVO`) that the hero gets at this talent's level 1, 2...
    List<int> upgradeCost;    // the coins that this talent's level 1, 2... costs

    static void Describe(Fields<TalentVO>& f);
};

class TalentCfg : public CSVConfig<TalentVO, TalentCfg> {};

// A set of talents, which are shown in three rows.
struct TalentSetVO {
    int id = 0;
    List<int> talent1List, talent2List, talent3List;

    static void Describe(Fields<TalentSetVO>& f);
};

class TalentSetCfg : public CSVConfig<TalentSetVO, TalentSetCfg> {};

}  // namespace tallivar
