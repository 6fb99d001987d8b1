#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/steering/Vechile.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {
namespace {

// Walks the character on the same object by stick input, in the direction of its steering forces.
class WalkingVehicle final : public Vechile {
public:
    void OnFrame() override {
        if (!BattleFlags::Now().isRunning) return;
        ComputeFinalForce();
        driver_.total = Get<CharacterTotalController>();
        driver_.delta = Time::Delta();
        if (driver_.total && !Equal(finalForce, Vec3(0))) driver_.Push({finalForce.x, finalForce.z}, 1);
    }

private:
    AIDriver driver_;
};
REGISTER(WalkingVehicle);

}  // namespace
}  // namespace tallivar
