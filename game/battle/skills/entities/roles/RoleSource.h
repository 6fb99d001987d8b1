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

// The base class of skill entities that create characters. It holds the template of the characters, and the effects that are played when
// they appear.
class RoleSource {
public:
    static void Describe(Fields<RoleSource>& f);

    std::string groupName, prefabID;
    std::vector<std::string> fxKeys;

protected:
    // Loads the template of the characters that the entity creates. This isn't done in the background, because the first one may be needed
    // in this frame.
    void DemandRole(const SkillEntityBase& entity) const;
    // Creates a living character, or returns null if that fails. If it has the tag `Enemy`, the run updates it as an enemy that doesn't
    // count for the wave, otherwise as a follower.
    CharacterTotalController* CreateRole(const SkillEntityBase& entity, Vec3 position) const;
    // Creates a character that dies when the entity's caster dies.
    CharacterTotalController* CreateTiedRole(const SkillEntityBase& entity, Vec3 position) const;
    // Plays all effects in `fxKeys` where the entity has hit the collider `hit`, or at the entity if that is null. Stops and returns false
    // if one of them is missing.
    bool ReleaseEffects(const SkillEntityBase& entity, const Collider* hit) const;
};

}  // namespace tallivar
