#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class SceneObject;

// The canvas for the dialogs of the login, or for those of the play-time rules. It is kept when scenes are loaded.
class PanelCanvas : public Component {
public:
    static void Describe(Fields<PanelCanvas>& f);

    // Creates the canvas for the play-time rules and scales it to this design size. On a wide screen, the design's height fills the screen.
    static PanelCanvas& CreateForPlayTime(Vec2 designSize, SceneObject* parent);
    // Creates the canvas for the login. The long side of its design fills the screen. On a very long screen, the short side does.
    static PanelCanvas& CreateForLogin(bool isLandscape);

    Ref<SceneObject> windowLayer, topLayer;
};

bool IsLandscapeScreen();

}  // namespace tallivar
