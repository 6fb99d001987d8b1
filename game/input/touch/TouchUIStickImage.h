#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Rect;

// The appearance of the virtual stick, as in the template "touch_stick". Only the ring is shown while the stick isn't used. While it is
// held, the knob replaces the ring and grows with the push, the arrow shows the direction, and `max` appears at a full push.
class TouchUIStickImage : public Component {
public:
    static void Describe(Fields<TouchUIStickImage>& f);

    // The area of the screen in which a touch takes hold of the stick.
    Ref<Rect> activeArea;
    Ref<SceneObject> ring, knob, arrow, max;
    // The size of the knob as a factor: while the stick is pushed up to half its way, and at a full push.
    Vec2 stickMinSize{1}, stickMaxSize{1};

    // Show the stick while it isn't used, and while a finger holds it. Positions are in pixels from the lower left
    void ShowAtRest(Vec2 place);
    void ShowHeld(Vec2 place, Vec2 push);
};

}  // namespace tallivar
