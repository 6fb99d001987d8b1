#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;

// The base of the displays that show feedback over the fight. `TallivarEffectManager` holds one of each.
class EffectShowManagerBase : public Component {
public:
    // The parent of what it shows. Without one, its own object.
    Ref<SceneObject> effectLayer;
    SceneObject& EffectLayer() const { return effectLayer ? *effectLayer : GetObject(); }

    // Called when a run is left.
    virtual void Restart() {}

    static void Describe(Fields<EffectShowManagerBase>& f);
};

// Moves an object of the interface to where the main camera shows a point of the world. Without a camera it stays.
void PlaceOverWorldPoint(SceneObject& object, Vec3 worldPoint);

}  // namespace tallivar
