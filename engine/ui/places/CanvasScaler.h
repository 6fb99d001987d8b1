#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Beside a root canvas: lays it out for another size than 1920 x 1080.
class CanvasScaler final : public Component {
public:
    // A match of 0 keeps the reference's width on every screen, 1 its height; a canvas without a scaler has 0.5.
    void Set(Vec2 reference, float match);
    // Pixels a unit.
    float ScaleFor(Vec2 screenSize) const;

private:
    Vec2 reference_{1920, 1080};
    float match_ = 0.5f;
};

}  // namespace tallivar
