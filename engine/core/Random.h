#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <utility>

#include "engine/core/Math.h"

namespace tallivar {

// A random number generator. The same seed gives the same draws on every machine, and each call takes exactly one number from the source.
// The game's shared one is The<Random>(). Visual effects have generators of their own, so that they never shift the game's draws.
class Random {
public:
    Random() = default;
    explicit Random(uint64_t seed) : state_(seed) {}
    void Seed(uint64_t seed) { state_ = seed; }

    // The source itself.
    uint64_t Next();

    // Whole numbers leave out the upper end; equal ends give that number, and swapped ones still leave out "to".
    int Range(int from, int to);
    // Floats may reach both ends.
    float Range(float from, float to) { return LerpUnclamped(from, to, Value()); }
    float Value();
    // Within [0, 1).
    double Fraction();
    // Never for 0, always for 1.
    bool Chance(float probability) { return Fraction() < probability; }

    // Places around the origin, evenly spread.
    Vec2 OnUnitCircle();
    Vec2 InsideUnitCircle();
    Vec3 OnUnitSphere();
    Vec3 InsideUnitSphere();

    // The index of one item, each as likely as its weight. Weights up to 0 never win; -1 if there are no others.
    template <class Items, class WeightOf = std::identity>
    int PickByWeight(const Items& items, WeightOf weightOf = {}) {
        double total = 0;
        for (const auto& item : items) total += std::max<double>(std::invoke(weightOf, item), 0);

        double left = Fraction() * total;
        int picked = -1, index = 0;
        for (const auto& item : items) {
            if (const double weight = std::invoke(weightOf, item); weight > 0) {
                picked = index;
                left -= weight;
                if (left < 0) break;
            }
            ++index;
        }
        return picked;
    }

private:
    uint64_t state_ = 1;
};

}  // namespace tallivar
