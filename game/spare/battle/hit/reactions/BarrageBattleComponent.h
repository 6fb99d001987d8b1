#pragma once

#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// Marks a volume of a skill entity that can be reflected.
class BarrageBattleComponent final : public BattleComponentBase {
public:
    // Reverses the skill entity's direction and credits its hits to `by`. Its lifetime restarts, and it can hit all targets again.
    void Rebound(CharacterTotalController& by);
};

// Reflects volumes with a BarrageBattleComponent that enter this one.
class ReboundBarrageBattleComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<ReboundBarrageBattleComponent>& f);

    bool always = false;  // if false, only while the owner's status allows it (`CanRebound`)

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

}  // namespace tallivar
