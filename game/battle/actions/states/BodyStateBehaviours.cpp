// Behaviours that change the character itself during some time ranges of a state.
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/HurtBodies.h"
#include "game/battle/actions/states/TimedStateBehaviour.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/presentation/clips/EventStateBehaviour.h"

namespace tallivar {
namespace {

// Switches the character's hurt bodies off, so that it can't be hit.
class BodyOffStateBehaviour final : public TimedStateBehaviour {
    void InRange() override { TakeHurtBodies(Total()); }
    void EndRange() override { GiveBackHurtBodies(Total()); }
};
REGISTER(BodyOffStateBehaviour);

// Adds a buff to the character.
class AddBuffStateBehaviour final : public TimedStateBehaviour {
public:
    static void Describe(Fields<AddBuffStateBehaviour>& f) {
        f.Base<TimedStateBehaviour>();
        f("buffID", &AddBuffStateBehaviour::buffID);
    }

    int buffID = 0;

private:
    void BeginRange() override {
        if (Total().buffManager) Total().buffManager->AddBuff(buffID, &Total());
    }
};
REGISTER(AddBuffStateBehaviour);

}  // namespace

REGISTER(EventStateBehaviour);

}  // namespace tallivar
