#pragma once

#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// Marks the volume of a skill entity that a `ReboundBarrageBattleComponent` can reflect.
class BarrageBattleComponent final : public BattleComponentBase {
public:
    // Reverses the skill entity's direction and credits its hits to `by`. Its lifetime restarts, and it can hit all targets again.
    void Rebound(CharacterTotalController& by);
};

// Reflects the skill entities whose volumes enter this one, if they have a BarrageBattleComponent.
class ReboundBarrageBattleComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<ReboundBarrageBattleComponent>& f);

    bool always = false;  // whether it always reflects; if false, only while the owner's status allows it (`CanRebound`)

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

}  // namespace tallivar
