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

    // Creates the canvas for the play-time rules, whose dialogs were designed for a screen of this size. On a screen that is wider than
    // high, they are scaled so that the design's height fills it.
    static PanelCanvas& CreateForPlayTime(Vec2 designSize, SceneObject* parent);
    // Creates the canvas for the login, whose dialogs were designed for 1920 x 1080, or 1080 x 1920 on an upright screen. They are scaled
    // so that the design's long side fills that of the screen, but on a very long screen so that the short side does.
    static PanelCanvas& CreateForLogin(bool isLandscape);

    Ref<SceneObject> windowLayer, topLayer;
};

bool IsLandscapeScreen();

}  // namespace tallivar
