#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class SceneObject;

// The canvas for a family of panels. It is kept when scenes are loaded.
class PanelCanvas : public Component {
public:
    static void Describe(Fields<PanelCanvas>& f);

    // Scales to this design size. On a wide screen, the design's height fills the screen.
    static PanelCanvas& CreateForPlayTime(Vec2 designSize, SceneObject* parent);
    // The design's long side fills the screen. On a very long screen its short side does.
    static PanelCanvas& CreateForLogin(bool isLandscape);

    Ref<SceneObject> windowLayer, topLayer;
};

bool IsLandscapeScreen();

}  // namespace tallivar
