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

    Ref<DamageBattleComponent> damage;  // damages the character that is hit; may be null

    // The damage component that has caused the current knock-back, and the character whose hit it was
    Ref<DamageBattleComponent> preRepelDamageSource;
    Loan<CharacterTotalController> repeller;

    // What the character has hit last: the hurt body of another character, or null for a wall. `ImpactNormalDir` is the horizontal
    // direction towards it
    Ref<BattleObjectTrigger> impactBattleObjectTrigger;
    Vec3 ImpactNormalDir;
    Event<ImpactAction&> onImpact;

    // Lets the knocked-back character crash into the first wall or other character within `distance` metres. That character takes damage.
    // Returns false if there is neither.
    bool CrashAhead(Vec3 direction, float distance);

    void ResetAction() override;

private:
    void Hurt(CharacterTotalController& other);
};

}  // namespace tallivar
