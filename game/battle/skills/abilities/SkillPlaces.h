// Where an ability releases, and where it aims.
#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Math.h"

namespace tallivar {

class SceneObject;
class SkillAbility;

// The owner's point of that name: else its common point, else the owner itself.
SceneObject& OwnersPoint(const SkillAbility& ability, std::string_view name);
// The point that is named like the skill.
SceneObject& ReleasePoint(const SkillAbility& ability);

// Null for an owner without an AI or a target.
SceneObject* AITargetOf(const SkillAbility& ability);
// On the ground below the AI's target, or without one anywhere near the owner.
Vec3 LandingPlace(const SkillAbility& ability);
// The level direction from the point to the AI's target; none without one.
std::optional<Vec3> WayToAITarget(const SkillAbility& ability, const SceneObject& point);

// Plays an effect just in front of that place, as large as the owner and mirrored with it.
void ReleaseOwnersEffect(const SkillAbility& ability, std::string_view id, Vec3 place, float inFront);

}  // namespace tallivar
