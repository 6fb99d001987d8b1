#pragma once

#include "game/config/enums/BattleMessageTriggerType.h"
#include "game/run/messages/GlobalMessagePlayManager.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class BattleSession;
class CharacterTotalController;

// Chooses the message for each moment of a run, and triggers those for elites and bosses itself. It saves nothing: the player's profile
// stores which triggers have fired.
class GlobalMesseageController : public GameManagerBase<GlobalMesseageController> {
public:
    void Init() override;

    // Start or stop reacting to the events of a run
    void BindBattleEvents(BattleSession& session);
    void UnbindBattleEvents();

    void OnTriggerBattleMessage(BattleMessageTriggerType trigger);

    GlobalMessagePlayManager playManager;

private:
    void OnSpawned(CharacterTotalController* enemy);
    void OnBossDefeated();

    Ref<BattleSession> session_;
};

}  // namespace tallivar
