#pragma once

#include <span>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/input/touch/SelectableData.h"

namespace tallivar {

class TouchUIStickImage;

// The stick and the buttons under the thumbs, which stand beside it in "MainScene". They have neither a look nor a place until a view
// lends them its own, each time it shows or resumes:
//
//     TouchManagerExtra::instance()->SetJoint(ViewParam()->stickImage.Get());      // { "include": "touch_stick" }
class TouchManagerExtra : public SceneSingleton<TouchManagerExtra> {
public:
    // The image is made active. With null, and while the image is hidden, the stick takes no finger.
    void SetJoint(TouchUIStickImage* image);
    // A button for which there is no entry takes none.
    void SetTouchButton(std::span<const SelectableData> entries);
};

}  // namespace tallivar
