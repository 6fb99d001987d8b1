// The states of being hit and of dying.
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"

namespace tallivar {
namespace {

// Takes the machine's "Hurt". On layer 0 it makes its state last as long as the hit has asked for; a flinch on a later layer must not
// change the speed of all else.
class HurtStateBehaviour final : public BaseStateBehaviour {
    static constexpr float shortestTime = 0.1f;

    void Enter() override {
        ActionManager& actions = *Total().actionManager;
        actions.ClearHurt();
        const BeDamagedBattleComponent* body = FirstHurtBody(Total());
        if (Layer() == 0 && body) actions.ClaimAnimSpeed(*this, State().length / std::max(body->hurtTime, shortestTime));
    }
    void Update() override {
        if (!IsMainState()) Leave();
    }
    void Leave() override { Total().actionManager->ReleaseAnimSpeed(*this); }
};
REGISTER(HurtStateBehaviour);

// Stands on the group of death states, and makes the body a corpse.
class DiedStateBehaviour final : public BaseStateBehaviour {
    void Enter() override {
        if (!Total().IsDead()) return;
        Machine().SetBool(BaseParameters::DiedStartID, true);
        Total().DeadHandle();
    }
};
REGISTER(DiedStateBehaviour);

}  // namespace
}  // namespace tallivar
