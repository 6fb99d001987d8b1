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
    // Loads the template of the characters. This isn't done in the background, because the first character may be needed in this frame.
    void DemandRole(const SkillEntityBase& entity) const;
    // Creates a living character, or returns null if that fails. The run updates it as a follower, or as an enemy that doesn't count for
    // the wave.
    CharacterTotalController* CreateRole(const SkillEntityBase& entity, Vec3 position) const;
    // Creates a character that dies when the entity's caster dies.
    CharacterTotalController* CreateTiedRole(const SkillEntityBase& entity, Vec3 position) const;
    // Plays the effects one after the other. Stops and returns false if one of them is missing.
    bool ReleaseEffects(const SkillEntityBase& entity, const Collider* hit) const;
};

}  // namespace tallivar
