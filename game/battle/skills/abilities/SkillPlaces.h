// Functions that return positions and directions for the release of abilities.
#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Math.h"

namespace tallivar {

class SceneObject;
class SkillAbility;

// Returns the owner's attachment point with this name. If there is none, returns the owner's `commonPoint`, or the owner itself if that
// isn't set.
SceneObject& OwnersPoint(const SkillAbility& ability, std::string_view name);
// Returns the attachment point whose name is the skill's id.
SceneObject& ReleasePoint(const SkillAbility& ability);

// Returns the target of the AI that controls the skill's owner. Null if there is no AI or no target.
SceneObject* AITargetOf(const SkillAbility& ability);
// Returns a position on the ground below the target of the owner's AI. Without a target it is a random one near the owner.
Vec3 LandingPlace(const SkillAbility& ability);
// Returns the horizontal direction from the point to the target of the owner's AI. Empty if there is no target.
std::optional<Vec3> WayToAITarget(const SkillAbility& ability, const SceneObject& point);

// Plays an effect, with the scale and facing of the owner. It is `inFront` metres nearer to the camera than `place`.
void ReleaseOwnersEffect(const SkillAbility& ability, std::string_view id, Vec3 place, float inFront);

}  // namespace tallivar
