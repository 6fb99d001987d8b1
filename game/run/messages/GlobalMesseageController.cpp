/*
 * Connects events of a run to battle messages. Spawns and boss defeats are translated into
 * triggers and posted on the global event centre, where `OnTriggerBattleMessage` receives them
 * like those posted elsewhere and plays a fitting entry. `Init` sets up that listener, while the
 * session's events are bound and unbound separately.
 */
#include "game/run/messages/GlobalMesseageController.h"

#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/run/BattleSession.h"
#include "game/run/messages/BattleMessageData.h"
#include "game/run/messages/BattleMessages.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/spawning/EnemySpawnManager.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

void GlobalMesseageController::Init() {
    // Makes a repeated `Init` harmless, as the listener would otherwise be added twice.
    Visitor::EventCenter()->RemoveListenersOf(this);
    Visitor::EventCenter()->AddListener(TRIGGER_BATTLEMESSAGE, this, &GlobalMesseageController::OnTriggerBattleMessage);
}

void GlobalMesseageController::BindBattleEvents(BattleSession& session) {
    // A second session is ignored until `UnbindBattleEvents` has released the first.
    if (session_) return;
    session_ = session;
    // Also reports a boss that another one has left behind, which doesn't come from the spawn queue.
    EnemySpawnManager::Instance()->onEnemySpawned.Add(this, &GlobalMesseageController::OnSpawned);
    session.Wave->onBossClear.Add(this, &GlobalMesseageController::OnBossDefeated);
}

void GlobalMesseageController::UnbindBattleEvents() {
    if (!session_) return;
    EnemySpawnManager::Instance()->onEnemySpawned.RemoveAllOf(this);
    session_->Wave->onBossClear.RemoveAllOf(this);
    session_ = nullptr;
}

void GlobalMesseageController::OnTriggerBattleMessage(BattleMessageTriggerType trigger) {
    const GlobalMessageDataManager* data = GlobalMessageDataManager::instance();
    // Checked first because `GetTutorialDataList` logs an error for a missing trigger. Such a
    // trigger isn't recorded below either.
    if (!data->battleMessageDataDic.contains(trigger)) return;

    std::vector<const BattleMessageData*> fitting;
    for (const BattleMessageData& entry : *data->GetTutorialDataList(trigger)) {
        if (entry.IsSatisfy(trigger)) fitting.push_back(&entry);
    }
    if (!fitting.empty()) fitting[The<CosmeticRandom>().Range(0, static_cast<int>(fitting.size()))]->Execute(trigger);
    // Recorded after the conditions were checked, and even if no entry fitted.
    PlayerManager::Instance()->SetTriggerBattleMessage(trigger);
}

void GlobalMesseageController::OnSpawned(CharacterTotalController* enemy) {
    using enum BattleMessageTriggerType;
    if (!enemy) return;
    if (enemy->status->IsBoss()) {
        // No boss has been killed yet when the first one appears. The last wave takes precedence
        // over this count.
        const bool isFirst = session_->Data->killBossCount == 0;
        TriggerBattleMessage(session_->Wave->isLastWave() ? FinalBossAppeared : isFirst ? FirstBossAppeared : SecondBossAppeared);
    } else if (enemy->HasTag(EntityTag::HighLevel)) {
        TriggerBattleMessage(EliteAppeared);
    }
}

void GlobalMesseageController::OnBossDefeated() {
    using enum BattleMessageTriggerType;
    // Here a count of 1 still means the first boss, unlike at the spawn, where only 0 does. From 2
    // on it is `SecondBossDefeated`, except in the last wave.
    const bool isFirst = session_->Data->killBossCount <= 1;
    TriggerBattleMessage(session_->Wave->isLastWave() ? FinalBossDefeated : isFirst ? FirstBossDefeated : SecondBossDefeated);
}

}  // namespace tallivar
