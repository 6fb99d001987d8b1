#pragma once

// What lies under a point of the screen, behind the interface. Without a camera nothing does.
//   colliders in space   PickObject, PickObjects
//   flat ones            PickObject2D, PickObjects2D
//   flat ones first      GetPickByFinger, GetPicksByFinger
//   both by distance     PicksAt

#include <string_view>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/render/Camera.h"
#include "game/common/SimplePool.h"

namespace tallivar {

// One answers the nearest or null, the other all, nearest first.
SceneObject* PickObject(Vec2 screenPos, const Camera* camera = Camera::Main(), LayerMask layers = LayerMask::All());
std::vector<SceneObject*> PickObjects(Vec2 screenPos, const Camera* camera = Camera::Main(), LayerMask layers = LayerMask::All());

SceneObject* PickObject2D(Vec2 screenPos, const Camera* camera = Camera::Main(), LayerMask layers = LayerMask::All());
std::vector<SceneObject*> PickObjects2D(Vec2 screenPos, const Camera* camera = Camera::Main(), LayerMask layers = LayerMask::All());

SceneObject* GetPickByFinger(Vec2 fingerPos, LayerMask layers = LayerMask::All());
std::vector<SceneObject*> GetPicksByFinger(Vec2 fingerPos, LayerMask layers = LayerMask::All());
// On one layer; the empty name stands for all.
SceneObject* GetPickByFinger(Vec2 fingerPos, std::string_view layerName);
std::vector<SceneObject*> GetPicksByFinger(Vec2 fingerPos, std::string_view layerName);

// One collider on the ray. A solid one is neither a volume nor a trigger.
struct PickedCollider {
    SceneObject* object;
    float distance;
    bool isFlat, isSolid;
};
Scratch<PickedCollider> PicksAt(Vec2 screenPos, const Camera* camera, LayerMask layers);

// The object's collider in space, else its flat one, else null.
Component* AnyColliderOf(const SceneObject& object);

}  // namespace tallivar
