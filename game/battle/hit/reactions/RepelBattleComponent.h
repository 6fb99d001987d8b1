#pragma once

#include "engine/core/Event.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

class BeRepelledAction;

// Knocks back characters that enter the volume, away from it. Ignores those who are invincible or already being knocked back.
class RepelBattleComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<RepelBattleComponent>& f);

    FloatNumeric distance{2};
    Event<BeRepelledAction&> onRepelAction;

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

}  // namespace tallivar
