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

// Base of entities that create characters: holds the character's template and the effects that are played.
class RoleSource {
public:
    static void Describe(Fields<RoleSource>& f);

    std::string groupName, prefabID;
    std::vector<std::string> fxKeys;

protected:
    // Loads the template. This isn't done in the background, because the first character may be needed in this frame.
    void DemandRole(const SkillEntityBase& entity) const;
    // Creates a living character, which the run updates as an uncounted enemy or as a follower. Returns null if that fails.
    CharacterTotalController* CreateRole(const SkillEntityBase& entity, Vec3 position) const;
    // Creates a character that dies when the entity's caster dies.
    CharacterTotalController* CreateTiedRole(const SkillEntityBase& entity, Vec3 position) const;
    // Returns false if one of the effects is missing. The remaining ones aren't played then.
    bool ReleaseEffects(const SkillEntityBase& entity, const Collider* hit) const;
};

}  // namespace tallivar
