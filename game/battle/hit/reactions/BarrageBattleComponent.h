#pragma once

#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

// Marks a volume of a skill entity as one that can be sent back.
class BarrageBattleComponent final : public BattleComponentBase {
public:
    // Turns it round and makes it that character's, with a new window and a new lifetime.
    void Rebound(CharacterTotalController& by);
};

// Sends back the barrages that enter its volume.
class ReboundBarrageBattleComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<ReboundBarrageBattleComponent>& f);

    bool always = false;  // else only while its owner `CanRebound`

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

}  // namespace tallivar
