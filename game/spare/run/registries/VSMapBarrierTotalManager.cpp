#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

// Ticks the characters at and below its object, which are obstacles in a room. This doesn't depend on the state of the run.
class VSMapBarrierTotalManager final : public Component {
public:
    void OnCreated() override {
        for (CharacterTotalController* barrier : GetObject().AllInChildren<CharacterTotalController>()) exitsBarrier_.emplace_back(barrier);
    }

    void OnStep() override { TickAll(&CharacterTotalController::PhysicUpdate); }
    void OnFrame() override { TickAll(&CharacterTotalController::LogicUpdate); }

private:
    void TickAll(void (CharacterTotalController::*tick)()) const {
        for (const Ref<CharacterTotalController>& barrier : exitsBarrier_) {
            if (barrier) (barrier.Get()->*tick)();
        }
    }

    std::vector<Ref<CharacterTotalController>> exitsBarrier_;
};
REGISTER(VSMapBarrierTotalManager);

}  // namespace tallivar
