#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;
class Collider;
class SkillEntityBase;
template <class T>
class Fields;

// For an entity that puts characters into the world: which template, and the effects that come with them.
class RoleSource {
public:
    static void Describe(Fields<RoleSource>& f);

    std::string groupName, prefabID;
    std::vector<std::string> fxKeys;

protected:
    // Loads the template. Not in the background, since the first character may be due in this frame.
    void DemandRole(const SkillEntityBase& entity) const;
    // A living character there, which the run ticks: as an uncounted enemy, or as a follower. Null if it can't be made.
    CharacterTotalController* CreateRole(const SkillEntityBase& entity, Vec3 position) const;
    // The same, and it dies with the entity's caster.
    CharacterTotalController* CreateTiedRole(const SkillEntityBase& entity, Vec3 position) const;
    // False as soon as one of them is missing.
    bool ReleaseEffects(const SkillEntityBase& entity, const Collider* hit) const;
};

}  // namespace tallivar
