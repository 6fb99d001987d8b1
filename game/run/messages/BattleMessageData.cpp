/*
 * Holds the configured battle messages by trigger, tests whether an entry fits and runs one of its
 * actions. `Describe` names the fields for both types.
 */
#include "game/run/messages/BattleMessageData.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {

void BattleMessageData::Describe(Fields<BattleMessageData>& f) {
    f("conditions", &BattleMessageData::conditions);
    f("actions", &BattleMessageData::actions);
}

bool BattleMessageData::IsSatisfy(BattleMessageTriggerType trigger) const {
    // An entry without conditions fits every time.
    return std::ranges::all_of(conditions, [&](const auto& condition) { return condition->IsSatisfy(trigger); });
}

void BattleMessageData::Execute(BattleMessageTriggerType trigger) const {
    // The upper bound is exclusive: three actions give an index from 0 to 2. An entry without
    // actions does nothing.
    if (!actions.empty()) actions[The<CosmeticRandom>().Range(0, static_cast<int>(actions.size()))]->Execute(trigger);
}

void GlobalMessageDataManager::Describe(Fields<GlobalMessageDataManager>& f) {
    f("battleMessageDataDic", &GlobalMessageDataManager::battleMessageDataDic);
}
REGISTER(GlobalMessageDataManager);

const std::vector<BattleMessageData>* GlobalMessageDataManager::GetTutorialDataList(BattleMessageTriggerType trigger) const {
    // Points into the map itself, so it is valid only as long as that entry stays there.
    if (const auto found = battleMessageDataDic.find(trigger); found != battleMessageDataDic.end()) return &found->second;
    Log::Error("没有{0}对应的战斗信息数据，检查一下是否是漏做了", NameOfMember(trigger));  // no battle messages for this trigger
    return nullptr;
}

}  // namespace tallivar
