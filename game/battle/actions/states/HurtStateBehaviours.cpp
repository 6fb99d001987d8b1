// The states for being hit and for dying.
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"

namespace tallivar {
namespace {

// Resets the state machine's value "Hurt". On layer 0 it also makes the state last as long as the hit requires. A flinch on another layer
// must not change the speed of the whole machine.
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

// The behaviour of the group of death states. Calls the character's DeadHandle, which turns it into a corpse.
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
