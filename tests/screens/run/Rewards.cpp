#include "tests/screens/run/Rewards.h"

#include <algorithm>

#include "engine/core/script/Script.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/common/Numerics.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/state/progress/draws/RandomPoolManager.h"

namespace tallivar {

std::shared_ptr<BaseEnhanceTemplate> Drawn(int id) {
    RandomPoolManager::Instance()->ManualConsume(id, 1);
    return EnhanceUtility::CreateFromRow(*RandomStuffDataCfg::Instance().GetData(id));
}

std::shared_ptr<RewardUIParam> BossRewardOf(int poolId, int count) {
    const auto param = std::make_shared<BossRewardChoiceUIParam>();
    param->pool1ID = poolId;
    param->pool1Num = count;
    return param;
}

std::shared_ptr<RewardUIParam> RewardOf(RewardWindowKind kind, const std::vector<int>& ids) {
    std::shared_ptr<RewardUIParam> param;
    switch (kind) {
        case RewardWindowKind::LevelUp: param = std::make_shared<LevelUPRewardUIParam>(); break;
        case RewardWindowKind::Show: param = std::make_shared<EnhanceRewardShowUIParam>(); break;
        case RewardWindowKind::Select: param = std::make_shared<EnhanceRewardSelectShowUIParam>(); break;
        case RewardWindowKind::ActiveProp: param = std::make_shared<ActivePropReplaceAgentSkillShowUIParam>(); break;
        case RewardWindowKind::BossChoice: return BossRewardOf(1002, static_cast<int>(ids.size()));
    }
    for (const int id : ids) param->enhanceTemplateList.push_back(Drawn(id));
    return param;
}

namespace {

// reward KIND ID...
void OpenReward(Script& script) {
    static constexpr std::pair<std::string_view, RewardWindowKind> kinds[] = {{"level", RewardWindowKind::LevelUp},
                                                                              {"boss", RewardWindowKind::BossChoice},
                                                                              {"all", RewardWindowKind::Show},
                                                                              {"one", RewardWindowKind::Select},
                                                                              {"special", RewardWindowKind::ActiveProp}};
    const std::string word = script.Word();
    const auto kind = std::ranges::find(kinds, word, &std::pair<std::string_view, RewardWindowKind>::first);
    if (kind == std::end(kinds)) script.Fail("a reward is level, boss, all, one or special");
    const BattleSession* run = VSBattleManager::CurrentSession();
    if (!run) script.Fail("there is no run");
    std::vector<int> ids;
    while (script.HasMore()) {
        ids.push_back(RoundToInt(script.Number()));
        if (!RandomStuffDataCfg::Instance().GetData(ids.back())) script.Fail("RandomStuffData.csv has no such reward");
    }
    run->UIShowEffect->Show(RewardOf(kind->second, ids));
}
SCRIPT_LINE("reward", OpenReward);

}  // namespace
}  // namespace tallivar
