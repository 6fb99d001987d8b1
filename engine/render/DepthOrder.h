#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Sorts the visuals on and below its object by the object's position: one step for each centimetre, and farther ones are drawn first. On
// the layer Stage either all visuals need one, or none.
class DepthOrder final : public Component {
public:
    static constexpr int order = 1000;  // after everything that moves in a late hook
    static constexpr float stepsPerMetre = 100;

    static void Describe(Fields<DepthOrder>& f);

    int offset = 0;  // 100 moves it in front of everything within a metre
    Vec3 axis{0, 0, 1};
    float origin = 0;  // the position on the axis where the order equals the offset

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
