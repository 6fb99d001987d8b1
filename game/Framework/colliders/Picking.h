#pragma once

// Finds objects under a point of the screen, behind the interface. Without a camera nothing is found.
//   colliders in space      PickObject, PickObjects
//   flat colliders          PickObject2D, PickObjects2D
//   flat colliders first    GetPickByFinger, GetPicksByFinger
//   both by distance        PicksAt

#include <string_view>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/render/Camera.h"
#include "game/common/SimplePool.h"

namespace tallivar {

// `PickObject` returns the nearest object or null, `PickObjects` returns all objects, nearest first. The same applies to the pairs below.
SceneObject* PickObject(Vec2 screenPos, const Camera* camera = Camera::Main(), LayerMask layers = LayerMask::All());
std::vector<SceneObject*> PickObjects(Vec2 screenPos, const Camera* camera = Camera::Main(), LayerMask layers = LayerMask::All());

SceneObject* PickObject2D(Vec2 screenPos, const Camera* camera = Camera::Main(), LayerMask layers = LayerMask::All());
std::vector<SceneObject*> PickObjects2D(Vec2 screenPos, const Camera* camera = Camera::Main(), LayerMask layers = LayerMask::All());

SceneObject* GetPickByFinger(Vec2 fingerPos, LayerMask layers = LayerMask::All());
std::vector<SceneObject*> GetPicksByFinger(Vec2 fingerPos, LayerMask layers = LayerMask::All());
// Return what lies under a point of the screen on the layer with this name, or on any layer if the name is empty.
SceneObject* GetPickByFinger(Vec2 fingerPos, std::string_view layerName);
std::vector<SceneObject*> GetPicksByFinger(Vec2 fingerPos, std::string_view layerName);

// A collider that lies under a point of the screen. It is solid unless it only reports contacts, as volumes and triggers do.
struct PickedCollider {
    SceneObject* object;
    float distance;
    bool isFlat, isSolid;
};
Scratch<PickedCollider> PicksAt(Vec2 screenPos, const Camera* camera, LayerMask layers);

// Returns the object's three-dimensional collider, otherwise its flat one, otherwise null.
Component* AnyColliderOf(const SceneObject& object);

}  // namespace tallivar
