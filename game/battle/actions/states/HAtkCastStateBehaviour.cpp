#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/specials/HAtkManager_Chargable.h"

namespace tallivar {
namespace {

// Notifies the special attack's slot once per visit that the attack is cast: at `castTime`, or earlier if the state is left before that.
class HAtkCastStateBehaviour final : public BaseStateBehaviour {
public:
    static void Describe(Fields<HAtkCastStateBehaviour>& f) { f("castTime", &HAtkCastStateBehaviour::castTime); }

    StateTime castTime = StateTime::OfEvent("hit");

private:
    void Enter() override {
        dueAt_ = Machine().TimeOf(castTime, Layer());
        LetSlotCharge(false);
    }
    void Update() override {
        if (dueAt_ && HasReached(State().normalisedTime, *dueAt_)) Cast();
    }
    void Leave() override {
        LetSlotCharge(true);
        if (dueAt_) Cast();
    }
    void Abandon() override { LetSlotCharge(true); }

    void Cast() {
        dueAt_.reset();
        if (Total().hAtkManager) Total().hAtkManager->Cast();
    }
    void LetSlotCharge(bool update) const {
        if (const auto slot = Total().hAtkManager.As<HAtkManager_Chargable>()) slot->update = update;
    }

    std::optional<float> dueAt_;
};
REGISTER(HAtkCastStateBehaviour);

}  // namespace
}  // namespace tallivar
