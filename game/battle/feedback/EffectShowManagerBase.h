#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;

// The base class of everything that displays information during a fight, such as numbers, health bars and warnings. `TallivarEffectManager`
// has one display of each kind.
class EffectShowManagerBase : public Component {
public:
    // The object below which this display creates its numbers, bars or icons. By default the display's own object.
    Ref<SceneObject> effectLayer;
    SceneObject& EffectLayer() const { return effectLayer ? *effectLayer : GetObject(); }

    // Removes everything that this display shows. Called when the player leaves a run.
    virtual void Restart() {}

    static void Describe(Fields<EffectShowManagerBase>& f);
};

// Moves a UI object to the position on the screen where the main camera shows a world point. Does nothing without a camera.
void PlaceOverWorldPoint(SceneObject& object, Vec3 worldPoint);

}  // namespace tallivar
