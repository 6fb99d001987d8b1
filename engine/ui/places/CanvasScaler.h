#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Changes the reference size of the root canvas on the same object, which is 1920 x 1080 by default.
class CanvasScaler final : public Component {
public:
    // With a match of 0, the reference width fits every screen; with 1, the reference height does. Values in between are a compromise: a
    // canvas without a scaler uses 0.5.
    void Set(Vec2 reference, float match);
    // Returns the number of pixels for each canvas unit on a screen of this size.
    float ScaleFor(Vec2 screenSize) const;

private:
    Vec2 reference_{1920, 1080};
    float match_ = 0.5f;
};

}  // namespace tallivar
