#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class SceneObject;

// The canvas of one family of panels. It outlives all scenes.
class PanelCanvas : public Component {
public:
    static void Describe(Fields<PanelCanvas>& f);

    // For that design size: the height is kept on a wide screen.
    static PanelCanvas& CreateForPlayTime(Vec2 designSize, SceneObject* parent);
    // The long side is kept, but on a very long screen the short one.
    static PanelCanvas& CreateForLogin(bool isLandscape);

    Ref<SceneObject> windowLayer, topLayer;
};

bool IsLandscapeScreen();

}  // namespace tallivar
