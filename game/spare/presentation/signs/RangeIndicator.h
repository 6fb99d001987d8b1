#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;

// Draws a circle on the ground with the `Line` on this object.
class RangeIndicator : public Component {
public:
    // Changes are visible after the next `DrawCircle`
    float radius = 3;
    int segments = 64;

    void DrawCircle();
    // Sets the shader's value "_FillAmount". Only for lines whose shader has that.
    void SetFill(float amount);

    void OnStarted() override { DrawCircle(); }
    static void Describe(Fields<RangeIndicator>& f);
};

}  // namespace tallivar
