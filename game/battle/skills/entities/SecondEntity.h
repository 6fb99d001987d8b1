#pragma once

#include <string_view>

#include "game/assets/Loan.h"
#include "game/battle/skills/entities/SkillEntityBase.h"

namespace tallivar {

// An entity that another one carries along, to leave it behind: the pool of a bottle. If it is never released, it goes back to its pool.
class SecondEntity {
public:
    // Gives back the one it had, and binds the new one to the carrier's ability. An empty id is none.
    void Load(std::string_view id, SkillEntityBase& carrier);

    // Releases it where the carrier is, or hands it to the caller for that
    void Release(SkillEntityBase& carrier);
    Loan<SkillEntityBase> Take() { return std::exchange(entity_, nullptr); }
    void GiveBack();

private:
    Loan<SkillEntityBase> entity_;
};

}  // namespace tallivar
