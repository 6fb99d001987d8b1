#pragma once

#include <string_view>

namespace tallivar {

class Collider;
class FXBase;
class SkillEntityBase;

// Plays an effect where an entity has hit a collider, upright relative to the caster's gravity. Returns null if the effect doesn't exist.
FXBase* ReleaseImpactEffect(std::string_view id, const SkillEntityBase& entity, const Collider* hit);

}  // namespace tallivar
