#pragma once

#include <string>

#include "tests/screens/run/pilot/Glance.h"

namespace tallivar {

// A player who has only one device, and on the first night does what the picture asks for. It walks in circles in a fight.
class Newcomer {
public:
    enum class Hand { Keys, Mouse, Finger };

    explicit Newcomer(Hand hand) : hand_(hand) {}

    // One look, and what is done about it: lines of a script.
    std::string NextMove();

private:
    std::string Tap(Vec2 place) const;
    std::string Hold(Vec2 place, float seconds) const;
    std::string Fight(const Glance& seen);
    std::string Shop(const Glance::Window& shop) const;

    Hand hand_;
    int steps_ = 0;
};

}  // namespace tallivar
