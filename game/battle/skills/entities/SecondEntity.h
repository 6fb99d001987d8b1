#pragma once

#include <string_view>

#include "game/assets/Loan.h"
#include "game/battle/skills/entities/SkillEntityBase.h"

namespace tallivar {

// An entity that another entity carries and leaves behind, such as the pool from a bottle. If it isn't released, it returns to its pool.
class SecondEntity {
public:
    // Loads the entity with this id and binds it to the carrier's ability. A previous one returns to its pool. With an empty id nothing is
    // carried.
    void Load(std::string_view id, SkillEntityBase& carrier);

    // Release places the carried entity at the carrier's position and activates it. Take passes it to the caller instead
    void Release(SkillEntityBase& carrier);
    Loan<SkillEntityBase> Take() { return std::exchange(entity_, nullptr); }
    void GiveBack();

private:
    Loan<SkillEntityBase> entity_;
};

}  // namespace tallivar
