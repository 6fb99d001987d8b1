#pragma once

#include <span>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/input/touch/SelectableData.h"

namespace tallivar {

class TouchUIStickImage;

// Manages the virtual stick and buttons for touch input, which are next to it in "MainScene". They have no appearance or position of their
// own. Each view must assign its own controls when it is shown or resumed:
//
//     TouchManagerExtra::instance()->SetJoint(ViewParam()->stickImage.Get());      // { "include": "touch_stick" }
class TouchManagerExtra : public SceneSingleton<TouchManagerExtra> {
public:
    // Sets the image that shows the virtual stick, and activates it. If the image is null or hidden, the stick doesn't react to touches.
    void SetJoint(TouchUIStickImage* image);
    // Sets which buttons on the screen press which gamepad buttons. Gamepad buttons without an entry can't be pressed by touch.
    void SetTouchButton(std::span<const SelectableData> entries);
};

}  // namespace tallivar
