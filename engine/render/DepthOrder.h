#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Sorts the visuals on and below its object by the object's position: one step for each centimetre, and farther ones are drawn first. On
// the layer Stage either all visuals need one, or none.
class DepthOrder final : public Component {
public:
    static constexpr int order = 1000;  // runs after the late hooks that may move the object
    static constexpr float stepsPerMetre = 100;

    static void Describe(Fields<DepthOrder>& f);

    int offset = 0;  // added to the drawing order: 100 moves the visuals in front of everything within a metre
    Vec3 axis{0, 0, 1};
    float origin = 0;  // the position along "axis" at which the drawing order equals "offset"

    bool onlyAwakeSet = false;  // for objects that never move: sets the order once at the start, then disables itself

    // The drawing order that results from the object's position. It is updated in each late hook. While disabled, it keeps its last value.
    int Order() const { return order_; }

    void OnCreated() override;
    void OnEnabled() override { OnLate(); }
    void OnStarted() override;
    void OnLate() override;

private:
    int order_ = 0;
};

}  // namespace tallivar
