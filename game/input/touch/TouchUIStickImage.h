#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Rect;

// What the stick under the thumb looks like; the template "touch_stick" is one. At rest only the ring shows. While it is held the knob
// shows in its place and grows with the push, the arrow points the way, and the max marker says that there is no more.
class TouchUIStickImage : public Component {
public:
    static void Describe(Fields<TouchUIStickImage>& f);

    // Where a finger may land.
    Ref<Rect> activeArea;
    Ref<SceneObject> ring, knob, arrow, max;
    // The knob's scale up to half a push, and at a full one.
    Vec2 stickMinSize{1}, stickMaxSize{1};

    // Places are pixels from the lower left
    void ShowAtRest(Vec2 place);
    void ShowHeld(Vec2 place, Vec2 push);
};

}  // namespace tallivar
