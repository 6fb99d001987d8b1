#pragma once

#include "game/config/enums/BattleMessageTriggerType.h"
#include "game/run/messages/GlobalMessagePlayManager.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class BattleSession;
class CharacterTotalController;

// Decides what is said at each moment of a run, and announces elites and bosses itself. It saves nothing: which triggers have fired is
// in the player's record.
class GlobalMesseageController : public GameManagerBase<GlobalMesseageController> {
public:
    void Init() override;

    // Unbinding also drops the messages that still wait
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
