#pragma once

#include "engine/core/Event.h"
#include "game/assets/Loan.h"
#include "game/battle/actions/Actions.h"

namespace tallivar {

class BattleObjectTrigger;
class DamageBattleComponent;

// Detects when a knocked-back character hits a wall or another character. Without this action the character only pushes others and slides
// along walls.
class ImpactAction final : public ActionBase {
public:
    static constexpr int frozenFrames = 4;

    static void Describe(Fields<ImpactAction>& f);

    Ref<DamageBattleComponent> damage;  // optional damage to the character that is hit

    // Source and cause of the current knock-back
    Ref<DamageBattleComponent> preRepelDamageSource;
    Loan<CharacterTotalController> repeller;

    // The latest impact: the hurt body that was hit, or null for a wall, and the horizontal direction towards it
    Ref<BattleObjectTrigger> impactBattleObjectTrigger;
    Vec3 ImpactNormalDir;
    Event<ImpactAction&> onImpact;

    // Checks the next `distance` metres, and starts an impact with what is in the way. Returns whether there was one.
    bool CrashAhead(Vec3 direction, float distance);

    void ResetAction() override;

private:
    void Hurt(CharacterTotalController& other);
};

}  // namespace tallivar
