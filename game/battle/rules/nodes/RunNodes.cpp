// Nodes for the run, its shop, its skills, and the reward that an event carries.
#include "engine/core/Log.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/rules/language/Access.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/run/BattleSession.h"
#include "game/run/loot/RewardData.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/world/loaders/SkillEntityLoadManager.h"

namespace tallivar::rules {

NODE(int, CurrentLevelID, "当前难度ID") { return CurrentRun().Data->hardLevel; }

// The shop
NODE(int, ShopLv, "当前商店等级") { return Need(CurrentRun().Shop->ShopRefreshDefine()).tagRule; }
NODE(int, RemainShopToken, "当前剩余商店代币") { return CurrentRun().Shop->CurrentTokenValue(); }
NODE(int, ShopSaleTimes, "商品回收次数") { return CurrentRun().Shop->saleTimes; }
NODE(int, CurrentConsumeShopTokenNum, "本次消耗的商店代币数量") { return event.consumeShopToken; }

// Skills. If a rule gives the name of a template where a skill entity is expected, it stands for NewSkillEntity, which creates one each
// time it is evaluated
NODE(HAtk, MainTotalHatk, "") { return Need(NeedHero().hAtkManager).hAtkBase.get(); }
NODE(Entity, NewSkillEntity, "", Constant<SkillEntityName> name) {
    return &Need(SkillEntityLoadManager::CreateAssetSkillEntity(name(), event.currenTotal.Get()));
}

// The reward
NODE(Reward, TriggerRewardData, "当前触发事件的奖励") { return event.rewardData; }
NODE(int, RewardDataID, "奖励物品ID", In<Reward> rewardData) { return Need(rewardData()).id; }
NODE(int, RewardDataNum, "奖励物品数量", In<Reward> rewardData) { return Need(rewardData()).intNum; }
NODE(RewardInfoType, RewardDataRewardInfoType, "", In<Reward> rewardData) { return Need(rewardData()).infoType; }
NODE(bool, RewardDataIDCheck, "奖励物品ID判断", In<Reward> rewardData, In<int> type) {
    const int id = Need(rewardData()).id;
    return id == type();
}
NODE(bool, RewardDataTypeCheck, "奖励物品类型判断", In<Reward> rewardData, In<RewardInfoType> type) {
    const RewardInfoType infoType = Need(rewardData()).infoType;
    return infoType == type();
}
NODE(Enhance, RewardDataEnhanceTemplate, "奖励掉落物的强化模块", In<Reward> rewardData) {
    BaseEnhanceTemplate* enhance = Need(rewardData()).CreatedEnhanceTemplate().get();
    if (!enhance) Log::ErrorOnce("想要获取的奖励中的强化模块为不存在的");  // the reward holds no enhancement
    return enhance;
}

}  // namespace tallivar::rules
