// Heroes and creatures: their initial attributes and their growth.
#pragma once

#include <string>

#include "engine/core/Object.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/table/Table.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

// The initial attributes of a hero, creature or follower.
struct AuttributeVO {
    int roleID = 0;
    Text roleName;
    bool isBoss = false;
    float strength = 0, agility = 0, intellect = 0;
    float maxHP = 0, attackValue = 0, specialAttackValue = 0;
    float hitValue = 0, baseHit = 0, defenseValue = 0, baseRecovery = 0, recoveryValue = 0;
    int critRate = 0;  // in percent
    float critAddition = 0, baseCritAddition = 0;
    float speedValue = 0, speedAddValue = 0;
    float attackSpeedValue = 0;  // seconds between shots
    float attackSpeedAdditonValue = 0;
    float dodgeRate = 0, luckValue = 0, hpRecoverValue = 0, haste = 0;
    float bounce = 0, through = 0, split = 0, trace = 0, bulletDamageUp = 0, sputtering = 0, bulletSpeedUp = 0;
    float scale = 0;

    static void Describe(Fields<AuttributeVO>& f);
};

class AuttributeCfg : public CSVConfig<AuttributeVO, AuttributeCfg> {};

// The name of a character, which only editors use.
struct RoleAuttributeVO {
    int roleID = 0;
    Text roleName;

    static void Describe(Fields<RoleAuttributeVO>& f);
};

class RoleAuttributeCfg : public CSVConfig<RoleAuttributeVO, RoleAuttributeCfg> {};

// The smallest and the largest value of one of the hero's attributes. Other characters have no such limits.
struct AttributeLimitRangeVO {
    CharacterStatusType attribute{};
    float min = 0, max = 0;
    Text describe;
    bool isPercent = false;

    static void Describe(Fields<AttributeLimitRangeVO>& f);
};

class AttributeLimitRangeCfg : public CSVConfig<AttributeLimitRangeVO, AttributeLimitRangeCfg> {};

// The experience that the hero needs to complete a level. Levels beyond the table use its last row.
struct LevelUpNeedVO {
    int level = 0;
    float needExp = 0;

    static void Describe(Fields<LevelUpNeedVO>& f);
};

class LevelUpNeedCfg : public CSVConfig<LevelUpNeedVO, LevelUpNeedCfg> {};

// What a character gains on reaching a level. Characters without a row use the table's last one.
struct LevelGrowVO {
    int ID = 0;
    int level = 0;
    float strengthGrow = 0, agilityGrow = 0, intellectGrow = 0;

    std::string Key() const;
    static void Describe(Fields<LevelGrowVO>& f);
};

class LevelGrowCfg : public CSVConfig<LevelGrowVO, LevelGrowCfg> {};

// The attributes that one point of strength, agility or intellect adds.
struct MainAttributeTransVO {
    CharacterStatusType attributeType{};
    float maxHP = 0, attackValue = 0, specialAttackValue = 0, defenseValue = 0;
    float attackSpeedAdditonValue = 0, critRate = 0, critAddition = 0;

    static void Describe(Fields<MainAttributeTransVO>& f);
};

class MainAttributeTransCfg : public CSVConfig<MainAttributeTransVO, MainAttributeTransCfg> {};

// A hero that can be chosen.
struct AgentVO {
    int id = 0;
    Text icon;
    Text name, describe, describe2;
    int statusID = 0;
    List<int> skillIDs;
    UnlockFormula unlockCondition;
    bool onlyShowAfterUnlock = false;

    static void Describe(Fields<AgentVO>& f);
};

class AgentCfg : public CSVConfig<AgentVO, AgentCfg> {};

// A hero's special attack.
struct AgentSkillVO {
    int id = 0;
    Text icon;
    I18n name, describe, describe2;
    List<std::string> extraDesID;
    UnlockFormula unlockCondition;
    StuffType handbookUnlockCostType{};  // the kind of goods that unlocks it in the handbook; it is free if the amount is 0
    int handbookUnlockCostID = 0, handbookUnlockCostNum = 0;

    static void Describe(Fields<AgentSkillVO>& f);
};

class AgentSkillCfg : public CSVConfig<AgentSkillVO, AgentSkillCfg> {};

}  // namespace tallivar
