#pragma once

#include "engine/core/Event.h"
#include "game/assets/Loan.h"
#include "game/battle/actions/Actions.h"

namespace tallivar {

class BattleObjectTrigger;
class DamageBattleComponent;

// Lets a knocked-back character crash into walls and other characters. Without it the character only shoves and slides.
class ImpactAction final : public ActionBase {
public:
    static constexpr int frozenFrames = 4;

    static void Describe(Fields<ImpactAction>& f);

    Ref<DamageBattleComponent> damage;  // dealt to the character that it crashes into; optional

    // The knock-back under way
    Ref<DamageBattleComponent> preRepelDamageSource;
    Loan<CharacterTotalController> repeller;

    // The last impact: the hurt body that was hit, none for a wall, and the level direction into what was hit
    Ref<BattleObjectTrigger> impactBattleObjectTrigger;
    Vec3 ImpactNormalDir;
    Event<ImpactAction&> onImpact;

    // Looks so far ahead, and crashes into what is there. Answers whether it did.
    bool CrashAhead(Vec3 direction, float distance);

    void ResetAction() override;

private:
    void Hurt(CharacterTotalController& other);
};

}  // namespace tallivar
