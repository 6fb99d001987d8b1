#pragma once

#include <string_view>

namespace tallivar {

class Collider;
class FXBase;
class SkillEntityBase;

// Plays an effect where an entity has met a collider, standing up against its caster's gravity. Null if there is no such effect.
FXBase* ReleaseImpactEffect(std::string_view id, const SkillEntityBase& entity, const Collider* hit);

}  // namespace tallivar
