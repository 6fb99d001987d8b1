/*
 * Describes the layer field that displays share, and places UI objects over world points.
 */
#include "game/battle/feedback/EffectShowManagerBase.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Camera.h"

namespace tallivar {

void EffectShowManagerBase::Describe(Fields<EffectShowManagerBase>& f) { f("effectLayer", &EffectShowManagerBase::effectLayer); }

void PlaceOverWorldPoint(SceneObject& object, Vec3 worldPoint) {
    // The z value is set to 0, so the depth of the world point is dropped.
    if (const Camera* camera = Camera::Main()) object.SetPosition(Vec3(Vec2(camera->WorldToScreen(worldPoint)), 0));
}

}  // namespace tallivar
