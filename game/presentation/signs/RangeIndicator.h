#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;

// Draws the `Line` beside it as a circle on the ground.
class RangeIndicator : public Component {
public:
    // Changes show after the next `DrawCircle`
    float radius = 3;
    int segments = 64;

    void DrawCircle();
    // For a line whose shader has "_FillAmount".
    void SetFill(float amount);

    void OnStarted() override { DrawCircle(); }
    static void Describe(Fields<RangeIndicator>& f);
};

}  // namespace tallivar
