#pragma once

namespace tallivar {

class SceneObject;

// Restores a projectile's objects from its template: rotation, scale, animation speed, and the described fields of colliders, volumes,
// battle components, the projectile and its components. Also enables and disables the projectile's components as in the template.
void RestoreTemplateState(SceneObject& instance, const SceneObject& original);

}  // namespace tallivar
