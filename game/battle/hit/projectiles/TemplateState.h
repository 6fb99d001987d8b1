#pragma once

namespace tallivar {

class SceneObject;

// Makes a projectile's tree like its template again: the turn and scale of each object, the speed of its animations, the described fields
// of colliders, volumes, battle components, the projectile and its components, and which of the last are enabled.
void RestoreTemplateState(SceneObject& instance, const SceneObject& original);

}  // namespace tallivar
