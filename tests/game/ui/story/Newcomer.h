#pragma once

#include <string>

#include "tests/screens/run/pilot/Glance.h"

namespace tallivar {

// A simulated player with only one device, who does what the tutorial shows on the first night. During fights it walks in circles.
class Newcomer {
public:
    enum class Hand { Keys, Mouse, Finger };

    explicit Newcomer(Hand hand) : hand_(hand) {}

    // Looks at the screen once and returns the reaction as lines of a script.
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
