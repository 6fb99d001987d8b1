#include "game/run/records/VSBattlePassController.h"

#include <algorithm>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/common/Lists.h"
#include "game/config/enums/BattleMessageTriggerType.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/meta/achievements/pass/BattlePassQuestDataManager.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/messages/BattleMessages.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/state/progress/FodderManager.h"

namespace tallivar {

Stuff BattlePassQuestData::GetRewardFromCfg() const {
    const BattlePassVO* pass = BattlePassCfg::Instance().GetData(BattlePassID);
    return {StuffType::Token, pass ? pass->needTokenID : 0, RuntimeDefinition->RewardNumFromCfg()};
}

void VSBattlePassController::OnStartBattle() {
    HardReset();
    if (VSBattleManager::CurrentSession()->Data->IsTutorial() || !BattlePassManager::Instance()->HasCanLevelUP()) return;
    canRefreshTimes = FodderManager::Instance()->Owned(GlobalDefine::Instance()->battlePassRefreshFodderID);
    for (int card = 0; card < Visitor::TallivarSetting()->battlePassMaxQuestCount; ++card) {
        if (const std::optional<BattlePassQuestData> quest = GetRandomBattlePassQuest()) availableQuests.push_back(*quest);
    }
    if (availableQuests.empty()) return;
    Visitor::EventCenter()->AddListener(ACHIEVEMENT_UPDATE_PROGRESS, this, &VSBattlePassController::OnContextEvent);
    OpenQuestChoiceWindow();
}

void VSBattlePassController::HardReset() {
    Visitor::EventCenter()->RemoveListenersOf(this);
    currentBattlePassQuest.reset();
    prog = {};
    canRefreshTimes = 0;
    availableQuests.clear();
    gains.clear();
    ResetQuestPool();
}

// Returns a random quest. No quest is repeated before all others have been offered, and none is offered twice at the same time.
std::optional<BattlePassQuestData> VSBattlePassController::GetRandomBattlePassQuest() {
    std::vector<const BattlePassQuestRuntimeDefinition*> notOffered, unused;
    for (const BattlePassQuestRuntimeDefinition& definition : BattlePassQuestDataManager::instance()->BattlePassQuestDatas) {
        if (std::ranges::count(availableQuests, definition.id, &BattlePassQuestData::id) > 0) continue;
        notOffered.push_back(&definition);
        if (!usedQuestIds_.contains(definition.id)) unused.push_back(&definition);
    }
    if (unused.empty()) ResetQuestPool();

    const BattlePassQuestRuntimeDefinition* drawn = GetRandom(unused.empty() ? notOffered : unused);
    const BattlePassData* pass = BattlePassManager::Instance()->GetRandomCanLevelUpBattlePass();
    if (!drawn || !pass) return std::nullopt;
    usedQuestIds_.insert(drawn->id);
    return BattlePassQuestData{drawn->id, pass->battlePassID, drawn};
}

void VSBattlePassController::RequestRefreshQuest(int questId) {
    const auto offered = std::ranges::find(availableQuests, questId, &BattlePassQuestData::id);
    if (canRefreshTimes <= 0 || offered == availableQuests.end()) return;
    const std::optional<BattlePassQuestData> another = GetRandomBattlePassQuest();
    if (!another) return;
    *offered = *another;
    --canRefreshTimes;
    Visitor::Window()->SendCmd(UICMD::OnVSBattlePassQuestRefresh);
}

void VSBattlePassController::SetCurrentBattlePassQuest(const BattlePassQuestData& quest) {
    currentBattlePassQuest = quest;
    prog = {.id = quest.id};
    TriggerBattleMessage(BattleMessageTriggerType::SelectedBattlePassQuest);
    Visitor::EventCenter()->PostEvent(ON_BATTLEPASSQUEST_PROGRESS_CHANGED);
}

void VSBattlePassController::OnContextEvent(const AchievementContext& context) {
    if (!currentBattlePassQuest || prog.completed) return;
    const Goal& goal = *currentBattlePassQuest->RuntimeDefinition;
    if (context.eventType != goal.triggerEventType || !goal.Match(context)) return;
    prog.Progress = Goal::Advanced(prog.Progress, context);
    prog.completed = prog.Progress >= goal.targetValue;
    Visitor::EventCenter()->PostEvent(ON_BATTLEPASSQUEST_PROGRESS_CHANGED);
}

float VSBattlePassController::EndOfRunExp(int battlePassID, int killBossCount, bool isSuccess) const {
    if (killBossCount < 1) return 0;
    const GlobalDefine& numbers = *GlobalDefine::Instance();
    float exp = numbers.battlePassBossKillExpBase * static_cast<float>(killBossCount);
    if (prog.completed && currentBattlePassQuest->BattlePassID == battlePassID)
        exp += static_cast<float>(currentBattlePassQuest->RuntimeDefinition->RewardNumFromCfg());
    return isSuccess ? exp : exp * numbers.battlePassFailExpRate;
}

void VSBattlePassController::PayExperience(int killBossCount, bool isSuccess) {
    gains.clear();
    for (BattlePassData& pass : BattlePassManager::Instance()->Passes()) {
        const float exp = EndOfRunExp(pass.battlePassID, killBossCount, isSuccess);
        const BattlePassExpPreview gain = pass.PreviewAddEXP(exp);
        if (gain.HasProgress()) gains[pass.battlePassID] = gain;
        pass.AddEXP(exp);
    }
}

}  // namespace tallivar
