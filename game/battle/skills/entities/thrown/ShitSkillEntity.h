#pragma once

#include "game/battle/skills/entities/FlyingPropSkillEntity.h"
#include "game/battle/skills/entities/SecondEntity.h"
#include "game/common/Numerics.h"

namespace tallivar {

// Droppings: a prop that spins in flight and carries a puddle that its ability has prepared.
class ShitSkillEntity final : public FlyingPropSkillEntity {
public:
    static void Describe(Fields<ShitSkillEntity>& f);

    FloatNumeric rotateSpeed;

    SecondEntity poolEntity;
    void ReleasePoolEntity() { poolEntity.Release(*this); }
    void RecoverPoolEntity() { poolEntity.GiveBack(); }

    void ReleaseEnter() override;

private:
    void Clear() override;
};

}  // namespace tallivar
