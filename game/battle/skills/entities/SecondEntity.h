#pragma once

#include <string_view>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "game/assets/Loan.h"
#include "game/battle/skills/entities/SkillEntityBase.h"

namespace tallivar {

class SkillAbility;

// An entity that another one carries along, to leave it behind: the pool of a bottle. If it is never released, it goes back to its pool.
class SecondEntity {
public:
    // Both give back the one it had, and bind the new one to the carrier's ability. An empty id is none
    void Load(std::string_view id, SkillEntityBase& carrier);
    void Carry(SkillEntityBase* entity, SkillEntityBase& carrier);

    // Releases it where the carrier is, or hands it to the caller for that
    void Release(SkillEntityBase& carrier);
    Loan<SkillEntityBase> Take() { return std::exchange(entity_, nullptr); }
    void GiveBack();

private:
    Loan<SkillEntityBase> entity_;
};

// A new entity, bound to the ability and hidden. Null if there is none of that id.
SkillEntityBase* LoadBoundEntity(std::string_view id, SkillAbility* ability);

// The same for an entity of one class. One of another is logged and given back.
template <class T>
T* LoadBoundEntity(std::string_view id, SkillAbility* ability) {
    SkillEntityBase* const entity = LoadBoundEntity(id, ability);
    T* const wanted = dynamic_cast<T*>(entity);
    if (entity && !wanted) {
        Log::ErrorOnce("The skill entity {0} is no {1}", id, NameOf<T>());
        entity->RecoverAsset();
    }
    return wanted;
}

}  // namespace tallivar
