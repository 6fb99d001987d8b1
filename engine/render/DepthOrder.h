#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Sorts the visuals on and below its object by where that stands: one step for each centimetre, and what is further back comes first.
// On the layer Stage either everything has one or nothing.
class DepthOrder final : public Component {
public:
    static constexpr int order = 1000;  // after all that moves in a late hook
    static constexpr float stepsPerMetre = 100;

    static void Describe(Fields<DepthOrder>& f);

    int offset = 0;  // 100 lifts it in front of everything within a metre
    Vec3 axis{0, 0, 1};
    float origin = 0;  // where on the axis the order is the offset

    bool onlyAwakeSet = false;  // for what never moves: it takes its order when it starts, and switches itself off

    // As of the last late step. Switched off, it keeps its last order.
    int Order() const { return order_; }

    void OnCreated() override;
    void OnEnabled() override { OnLate(); }
    void OnStarted() override;
    void OnLate() override;

private:
    int order_ = 0;
};

}  // namespace tallivar
