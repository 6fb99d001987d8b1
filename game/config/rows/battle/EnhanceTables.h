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

// An item that can be found or bought in a run: a module, a dish, a prop.
struct EnhanceTemplateVO {
    int id = 0;
    Text nameID;
    List<std::string> effectDesID, extraDesID;
    Text describe1ID, describe2ID;
    int quality = 0;  // starts at 1
    int sortRule = 0;
    Text icon;
    int buyCost = 0, sellCost = 0;
    bool needSeriesEnhance = false;  // whether it is only offered to heroes who own an item of each series below
    List<EnhanceSeriesType> needSeriesTypes;
    List<int> needEnhanceID;
    EnhanceSeriesType seriesType{};
    EnhanceSlotType slotType{};
    List<EnhanceTag> enhanceTags;
    bool hasEnhanceLevel = false;
    int enhanceLevelLimit = 0;
    List<float> levelValues;  // the item's value at level 1, 2...
    float levelUpValue = 0;   // added for each level after these
    List<std::string> skillName;
    UnlockFormula unlockCondition;
    StuffType handbookUnlockCostType{};  // the kind of goods that unlocks it in the handbook; it is free if the amount is 0
    int handbookUnlockCostID = 0, handbookUnlockCostNum = 0;

    float ValueAtLevel(int level) const;
    static void Describe(Fields<EnhanceTemplateVO>& f);
};

class EnhanceTemplateCfg : public CSVConfig<EnhanceTemplateVO, EnhanceTemplateCfg> {};

// A reward for a hero who owns enough items of certain series.
struct EnhanceEchoVO {
    int id = 0;
    List<EnhanceSeriesType> type;
    List<int> count;
    int rewardID = 0;

    static void Describe(Fields<EnhanceEchoVO>& f);
};

class EnhanceEchoCfg : public CSVConfig<EnhanceEchoVO, EnhanceEchoCfg> {};

// An affix: a group of rules that a character gains and loses together.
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
    List<int> affixesIDList;  // the affix that the hero has at level 1, 2...
    List<int> upgradeCost;    // the coins that level 1, 2... costs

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
